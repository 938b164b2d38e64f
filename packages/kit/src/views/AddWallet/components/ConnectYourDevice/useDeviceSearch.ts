import { useCallback, useEffect, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { DeviceScannerUtils } from '@shared/hardware/DeviceScannerUtils'
import type { SearchDevice } from '@shared/types/searchDevice'

/** As steady in the tenth minute as in the first: who unpacks a device needs a while. */
const steadily = { factor: 1, maxTry: Infinity }

/** The devices that are near, as long as the page is in front. */
export function useDeviceSearch({ isEnabled }: { isEnabled: boolean }) {
  const isWanted = useRouteIsFocused() && isEnabled
  const isWantedNow = useRef(false)
  const [scanner] = useState(() => new DeviceScannerUtils({ backgroundApi: backgroundApiProxy }))
  const [devices, setDevices] = useState<SearchDevice[]>([])
  const start = useCallback(
    () =>
      scanner.startDeviceScan(
        // A search that failed says nothing about what was found before.
        (response) => response.success && setDevices(response.payload),
        undefined,
        steadily,
      ),
    [scanner],
  )
  useEffect(() => {
    if (!isWanted) return undefined
    isWantedNow.current = true
    start()
    return () => {
      isWantedNow.current = false
      scanner.stopScan()
    }
  }, [scanner, start, isWanted])

  /** For work that leads to another page. Phones don't connect well while they search. */
  const leaveFor = async (work: () => Promise<void>): Promise<void> => {
    await scanner.stopScanAndWait()
    try {
      await work()
    } catch (error) {
      if (isWantedNow.current) start()
      throw error
    }
  }
  return { devices, leaveFor }
}
