/** The keyboard of a phone on its side leaves less height than this: room for the field, and for little else. */
export const lowWindow = 240
