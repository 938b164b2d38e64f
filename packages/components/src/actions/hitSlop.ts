/** Around pressable things that are drawn small. */
export const NATIVE_HIT_SLOP = { top: 8, left: 8, right: 8, bottom: 8 }
