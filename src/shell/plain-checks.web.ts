import { config } from 'zod/v4/core';

// Checks that are compiled first pay off after thousands of them, and each start makes do with few.
config({ jitless: true });
