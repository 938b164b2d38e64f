import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toDeviceType } from '@kit/components/Hardware/deviceShapes'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EDeviceType } from '@shared/enums/deviceType'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import { readRequest } from './describePrompt'

export type AskingDevice = { deviceType: EDeviceType; name?: string }

const unknown: AskingDevice = { deviceType: EDeviceType.Unknown }

/** The device that asks, or the one that asked last. The app's own requests name it by its connect id alone. */
export function useAskingDevice(state: HardwareUiState | undefined): AskingDevice {
  const connectId = state?.connectId
  const { result: stored } = usePromiseResult(
    async () =>
      connectId ? backgroundApiProxy.serviceHardware.getDeviceByConnectId({ connectId }) : undefined,
    [connectId],
  )
  const [last, setLast] = useState({ connectId, device: unknown })
  const isKnown = last.connectId === connectId && last.device !== unknown
  if (state && connectId && !isKnown) {
    const { deviceType } = state.payload
    if (deviceType !== EDeviceType.Unknown) {
      setLast({ connectId, device: { deviceType, name: readRequest(state).deviceName } })
    } else if (stored?.connectId === connectId) {
      setLast({ connectId, device: { deviceType: toDeviceType(stored.deviceType), name: stored.name } })
    }
  }
  return !state || isKnown ? last.device : unknown
}
