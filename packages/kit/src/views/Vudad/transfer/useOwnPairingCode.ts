import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

/** The code that lets another device in. It is replaced as soon as its room is gone. */
export function useOwnPairingCode({ isPairing }: { isPairing: boolean }): string | undefined {
  const [{ websocketConnected, status, myCreatedRoomId }] = useVudadTransferAtom()
  const isFocused = useRouteIsFocused()
  const [code, setCode] = useState<string>()
  const isFree = websocketConnected && status === EVudadTransferStatus.init && !isPairing && isFocused
  const needsRoom = isFree && !myCreatedRoomId

  useEffect(() => {
    if (!needsRoom) return
    backgroundApiProxy.serviceVudadTransfer.createRoom().then(
      ({ pairingCode }) => setCode(pairingCode),
      // The connection has ended, and the next one brings another code.
      () => undefined,
    )
  }, [needsRoom])
  return myCreatedRoomId && code?.startsWith(myCreatedRoomId) ? code : undefined
}
