import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { VersionCompareResult } from '@shared/types/deviceAuthenticity'
import { askMaker } from './askMaker'

/** Its record, or one that was found and isn't stored yet. */
export type VerifiableDevice = { id?: string; connectId: string; deviceType: string }

type Verification = {
  /** `unknown` where nobody could tell. */
  result: 'verifying' | 'unknown' | 'official' | 'unofficial' | 'error'
  versionCompareResult?: VersionCompareResult
  error?: unknown
}

const { serviceHardware, serviceHardwareUI } = backgroundApiProxy

async function verify(device: VerifiableDevice): Promise<Verification> {
  try {
    const answer = await askMaker(() => serviceHardware.firmwareAuthenticate({ device }))
    if (!answer) return { result: 'unknown' }
    const { verified, versionCompareResult } = answer
    return { result: verified ? 'official' : 'unofficial', versionCompareResult }
  } catch (error) {
    return { result: 'error', error }
  }
}

/** Asks whether a device is genuine, at once and whenever the user wants to. Who leaves ends that on the device, too. */
export function useFirmwareVerifyBase({ device }: { device: VerifiableDevice }) {
  const [verification, setVerification] = useState<Verification>({ result: 'verifying' })
  const [round, setRound] = useState(0)
  useEffect(() => {
    let isLeft = false
    let isAsking = true
    void verify(device).then((found) => {
      isAsking = false
      if (!isLeft) setVerification(found)
    })
    return () => {
      isLeft = true
      if (!isAsking) return
      void serviceHardwareUI.closeHardwareUiStateDialog({
        connectId: device.connectId,
        skipDeviceCancel: false,
      })
    }
  }, [device, round])
  const verifyAgain = () => {
    setVerification({ result: 'verifying' })
    setRound(round + 1)
  }
  return { ...verification, verifyAgain }
}
