export const generateUUID = (): string => crypto.randomUUID()
