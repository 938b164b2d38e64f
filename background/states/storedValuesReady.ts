const loads: Promise<void>[] = []

/** Makes `storedValuesReady` wait for one more atom. */
export const addStoredValue = (storageReady: Promise<void>): void => {
  loads.push(storageReady)
}

/** Fails when one of the stored values could not be read. */
export const storedValuesReady = async (): Promise<void> => {
  await Promise.all(loads)
}
