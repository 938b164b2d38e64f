/**
 * Asks anew at each call, so a changed setting counts from the next one.
 */
export const wantsLessMotion = (): boolean => window.matchMedia('(prefers-reduced-motion: reduce)').matches
