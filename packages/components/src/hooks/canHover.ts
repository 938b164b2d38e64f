/** Whether there is a mouse or the like: a finger needs more room, and rests on nothing. */
export const canHover = (): boolean => window.matchMedia('(hover: hover)').matches
