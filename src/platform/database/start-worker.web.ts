// As soon as the library is there it starts the worker that runs the database, which takes longer
// than it takes to learn whether the files are ours.
import 'expo-sqlite';
