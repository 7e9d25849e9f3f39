import { config } from 'zod/v4/core';

// Compiling a schema pays off after thousands of checks, and each start makes only a few.
config({ jitless: true });
