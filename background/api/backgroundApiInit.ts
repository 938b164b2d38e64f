import { BackgroundApi } from './BackgroundApi'

Object.assign(globalThis, { $kelvraIsInBackground: true })

export const backgroundApiInit = (): BackgroundApi => new BackgroundApi()
