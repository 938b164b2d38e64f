/*
 * Asks for the Bluetooth state once at mount and then takes what the subscription reports; a
 * failed question is swallowed and leaves the state as it was.
 */
import { useEffect, useState } from 'react'
import { platform } from '@platform/index'
import type { BluetoothState } from '@platform/ports/bluetooth'

const { bluetooth } = platform

/** Nothing until the phone has told it. */
export function useBluetoothState(): BluetoothState | undefined {
  const [state, setState] = useState<BluetoothState>()
  useEffect(() => {
    bluetooth.state().then(setState, () => undefined)
    return bluetooth.subscribe(setState)
  }, [])
  return state
}
