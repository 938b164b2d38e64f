// Shared, so that an empty result is the same one each time.

export const emptyArray: never[] = []
Object.freeze(emptyArray)

export const emptyObject: Record<string, never> = {}
Object.freeze(emptyObject)
