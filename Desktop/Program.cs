Console.WriteLine("Ember Flats");
