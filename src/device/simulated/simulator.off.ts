// Takes the place of simulator.ts in production builds, which play no phone.
export {};
