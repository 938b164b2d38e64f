/** Of the three firmwares of a device, with dots. */
export type Versions = { firmware: string; ble: string; boot: string }

type Model = {
  name: string
  code: string
  serialPrefix: string
  /** Its owner types there. The PIN of the other model may be typed in the app. */
  hasTouchscreen: boolean
  builds: {
    /** With these, a device comes. */
    newest: Versions
    /** An update is offered for them. */
    older: Versions
    /** The app sends their owner to the maker's web tool. */
    oldest: Versions
  }
}

/** Models that the device may be. */
export const models = {
  ulvo: {
    name: 'Ulvo',
    code: 'ULVO',
    serialPrefix: 'UV',
    hasTouchscreen: true,
    builds: {
      newest: { firmware: '4.20.0', ble: '2.3.5', boot: '2.8.4' },
      older: { firmware: '4.19.0', ble: '2.3.4', boot: '2.8.3' },
      oldest: { firmware: '4.10.0', ble: '2.1.0', boot: '1.9.0' },
    },
  },
  tarnel: {
    name: 'Tarnel',
    code: 'TARNEL',
    serialPrefix: 'TN',
    hasTouchscreen: false,
    builds: {
      newest: { firmware: '3.20.0', ble: '1.5.6', boot: '2.1.0' },
      older: { firmware: '3.19.0', ble: '1.5.5', boot: '2.0.2' },
      oldest: { firmware: '2.9.0', ble: '1.2.0', boot: '1.9.0' },
    },
  },
} satisfies Record<string, Model>

type BuildName = keyof Model['builds']

export const isBuildName = (name: string): name is BuildName => Object.hasOwn(models.ulvo.builds, name)

export type ModelName = keyof typeof models

export const isModelName = (name: string): name is ModelName => Object.hasOwn(models, name)

export const modelNames: readonly ModelName[] = Object.keys(models).filter(isModelName)
