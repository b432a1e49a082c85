global using Microsoft.AspNetCore.Builder;
global using Microsoft.AspNetCore.Http;
global using PDLX.Server.Routing;
global using PDLX.Server.Sockets;
global using PDLX.Server.Storage;
