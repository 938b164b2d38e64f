/*
 * Asks the background for the state of the wallet data, draws the page that fits, and keeps
 * watching for as long as the data can be used. A loss leads to another status, and the buttons of
 * some pages start the same course again through run.
 */
import { useEffectEvent, useLayoutEffect, useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { WalletDataFailure } from './WalletDataFailure'
import { WalletDataInUse } from './WalletDataInUse'
import { WalletDataMissing } from './WalletDataMissing'
import { WalletDataStoredAgain } from './WalletDataStoredAgain'
import { WalletDataUnsaved } from './WalletDataUnsaved'

type Status = 'ready' | 'inUse' | 'missing' | 'failed' | 'storedAgain' | 'unsaved'

const { serviceApp } = backgroundApiProxy

/** Shows the app only while this tab has the wallets: without them it would look empty, and nothing could be stored. */
export function WalletDataReady({ children }: { children: ReactNode }) {
  const [status, setStatus] = useState<Status>()

  /** Goes on from what is known until nothing can be stored any more. */
  const follow = async (known: Status): Promise<void> => {
    setStatus(known)
    // Only these two statuses have data that can still be lost. The others end the watch until a
    // button starts a new one.
    if (known !== 'ready' && known !== 'storedAgain') return
    const reason = await serviceApp.whenWalletDataLost()
    const rescue = reason === 'takenOver' ? 'inUse' : await serviceApp.rescueWalletData()
    // After 'unharmed' the former status stays: 'storedAgain' isn't turned into 'ready'. Any other
    // result is followed in its turn, so 'unsaved' is shown and ends the watch.
    await follow(rescue === 'unharmed' ? known : rescue)
  }
  // The catch covers the whole watch, so a rescue that throws long after the start also ends in
  // 'failed'.
  const run = (find: () => Promise<Status>) => {
    find()
      .then(follow)
      .catch(() => setStatus('failed'))
  }
  const begin = useEffectEvent(() => run(() => serviceApp.getWalletDataStatus()))
  useLayoutEffect(() => begin(), [])

  const rescueAgain = async (): Promise<Status> => {
    const rescue = await serviceApp.rescueWalletData()
    // The status before was 'unsaved', so 'unharmed' must count as 'ready' here.
    return rescue === 'unharmed' ? 'ready' : rescue
  }
  const beginAnew = async (): Promise<Status> => {
    await serviceApp.acceptLostWallets()
    return 'ready'
  }
  switch (status) {
    case 'inUse':
      return <WalletDataInUse />
    case 'missing':
      return <WalletDataMissing onGoOn={() => run(beginAnew)} />
    case 'failed':
      return <WalletDataFailure />
    case 'storedAgain':
      return <WalletDataStoredAgain />
    case 'unsaved':
      return <WalletDataUnsaved onRetry={() => run(rescueAgain)}>{children}</WalletDataUnsaved>
    default:
      // Until the first answer the status is undefined and nothing is drawn.
      return status && children
  }
}
