import { createListeners } from '@platform/common/createListeners'
import type { SimulatedAir } from '@platform/common/simulatedAir'
import { connectDevice } from '../connection/connectDevice'
import type { Prompt } from '../firmware/DeviceOwner'
import { createDeviceState, emptyDevice, type DeviceState } from '../firmware/DeviceState'
import type { ModelName } from '../firmware/models'
import { SimulatedDevice } from '../firmware/SimulatedDevice'

/** Beside the wallet's own data, and not among them: a device outlives a wallet's reset. */
const storageName = 'SimulatedDevice'

/** An update lasts long enough to be seen, and to be lost amid it. */
const writingMs = 250

type Kept = { model: ModelName; devices: Partial<Record<ModelName, DeviceState>> }

/** What the device shows, and where its owner's answer goes. */
export type Shown = { id: number; prompt: Prompt; answer: (text: string | undefined) => void }

export type DeviceView = {
  device: SimulatedDevice
  state: DeviceState
  isLocked: boolean
  shown: Shown | undefined
}

export type DeviceHolder = Awaited<ReturnType<typeof createDeviceHolder>>

function readKept(storage: Pick<Storage, 'getItem' | 'setItem'>): Kept | undefined {
  try {
    // Nobody else writes there.
    return JSON.parse(storage.getItem(storageName) ?? 'null') ?? undefined
  } catch {
    // A browser that stores nothing has a new device each time.
    return undefined
  }
}

/** Keeps one device of each model, of which one is switched on. */
export async function createDeviceHolder({
  air,
  storage,
}: {
  air: SimulatedAir
  storage: Pick<Storage, 'getItem' | 'setItem'>
}) {
  // Two windows would each go on with what they know, and the last one would win.
  await air.take(storageName)
  const kept = readKept(storage) ?? { model: 'ulvo', devices: {} }
  const listeners = createListeners<void>()
  let shown: Shown | undefined
  let asked = 0
  let turnOff: () => void = () => undefined
  let view: DeviceView

  const answer = (prompt: Prompt, signal: AbortSignal) =>
    new Promise<string | undefined>((resolve) => {
      asked += 1
      const own: Shown = {
        id: asked,
        prompt,
        answer: (text) => {
          if (shown !== own) return
          shown = undefined
          show()
          resolve(text)
        },
      }
      signal.addEventListener('abort', () => own.answer(undefined), { once: true })
      shown = own
      show()
    })

  const show = () => {
    const { device } = view
    view = { device, state: device.state, isLocked: device.isLocked, shown }
    listeners.emit()
  }

  const keep = (state: DeviceState) => {
    kept.model = state.model
    kept.devices[state.model] = state
    try {
      storage.setItem(storageName, JSON.stringify(kept))
    } catch {
      // It works on until the window is closed.
    }
  }

  const turnOn = (model: ModelName) => {
    turnOff()
    shown = undefined
    const known = kept.devices[model]
    const device = new SimulatedDevice({
      // One that was kept before lacks what devices have learnt since.
      state: known
        ? { ...createDeviceState({ model, ...emptyDevice }), ...known }
        : createDeviceState({ model }),
      owner: { answer },
      writingMs,
    })
    keep(device.state)
    const stopWatching = device.changes.subscribe(() => {
      keep(device.state)
      show()
    })
    const connecting = connectDevice({ air, device })
    turnOff = () => {
      stopWatching()
      device.disconnect()
      void connecting.then(({ goAway }) => goAway())
    }
    view = { device, state: device.state, isLocked: device.isLocked, shown }
  }
  turnOn(kept.model)

  return {
    subscribe: listeners.subscribe,
    getView: () => view,
    /** It locks itself after a while. */
    checkLock: (): void => {
      if (view.isLocked !== view.device.isLocked) show()
    },
    turnOn: (model: ModelName): void => {
      turnOn(model)
      listeners.emit()
    },
  }
}
