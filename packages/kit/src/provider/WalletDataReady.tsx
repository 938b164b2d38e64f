import { useEffect, useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { WalletDataFailure } from './WalletDataFailure'
import { WalletDataInUse } from './WalletDataInUse'

type Status = 'ready' | 'inUse' | 'failed'

/** Shows the app only while this tab has the wallets: without them it would look empty, and nothing could be stored. */
export function WalletDataReady({ children }: { children: ReactNode }) {
  const [status, setStatus] = useState<Status>()
  useEffect(() => {
    const follow = async () => {
      const { serviceApp } = backgroundApiProxy
      const first = await serviceApp.getWalletDataStatus()
      setStatus(first)
      if (first !== 'ready') return
      const reason = await serviceApp.whenWalletDataLost()
      setStatus(reason === 'takenOver' ? 'inUse' : 'failed')
    }
    follow().catch(() => setStatus('failed'))
  }, [])

  if (status === 'inUse') return <WalletDataInUse />
  if (status === 'failed') return <WalletDataFailure />
  return status && children
}
