/*
 * Opens the websocket when the page mounts and closes it at unmount. reconnect raises a counter on
 * which the effect depends, so the old connection is closed and a new one opened.
 */
import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

const { serviceVudadTransfer } = backgroundApiProxy

async function open(isWanted: () => boolean): Promise<void> {
  const endpoint = await serviceVudadTransfer.getWebSocketEndpoint()
  // The page may close while the endpoint is being fetched; without this check a socket would open
  // after the cleanup.
  if (isWanted()) await serviceVudadTransfer.initWebSocket({ endpoint })
}

/** Connects to the transfer server for as long as the page is open. */
export function useTransferConnection(): { reconnect: () => void } {
  const [attempt, setAttempt] = useState(0)
  useEffect(() => {
    let isWanted = true
    void open(() => isWanted)
    return () => {
      isWanted = false
      void serviceVudadTransfer.disconnectWebSocket()
    }
  }, [attempt])
  return { reconnect: () => setAttempt((current) => current + 1) }
}
