/** Models that the device may be. */
export const models = {
  ulvo: {
    name: 'Ulvo',
    code: 'ULVO',
    serialPrefix: 'UV',
    /** Its owner types there. The PIN of the other model may be typed in the app. */
    hasTouchscreen: true,
    firmware: '4.20.0',
    bluetooth: '2.3.5',
    bootloader: '2.8.4',
  },
  tarnel: {
    name: 'Tarnel',
    code: 'TARNEL',
    serialPrefix: 'TN',
    hasTouchscreen: false,
    firmware: '3.20.0',
    bluetooth: '1.5.6',
    bootloader: '1.0.9',
  },
} as const

export type ModelName = keyof typeof models

const isModelName = (name: string): name is ModelName => Object.hasOwn(models, name)

export const modelNames: readonly ModelName[] = Object.keys(models).filter(isModelName)
