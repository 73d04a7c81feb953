// Replaces simulator.ts in production builds, which simulate no phone.
export {};
