import { useEffect, useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

const { serviceDBBackup } = backgroundApiProxy

type LostWalletsProps = {
  title: ETranslations
  /** The way on without them. */
  secondary: { button: ETranslations; onPress: () => unknown }
  /** Takes the place of the offer when there is no copy. */
  children: ReactNode
  /** The same when nobody can tell whether there is one. */
  unreadable?: ReactNode
}

/** Offers to bring the wallets back from the daily copy. */
export function LostWallets({ title, secondary, children, unreadable = children }: LostWalletsProps) {
  const [madeAt, setMadeAt] = useState<number>()
  const [status, setStatus] = useState<
    'looking' | 'absent' | 'unreadable' | 'offered' | 'restoring' | 'failed'
  >('looking')
  useEffect(() => {
    serviceDBBackup.findLostWallets().then(
      (lost) => {
        setMadeAt(lost?.madeAt)
        setStatus(lost ? 'offered' : 'absent')
      },
      () => setStatus('unreadable'),
    )
  }, [])

  const restore = () => {
    setStatus('restoring')
    serviceDBBackup.restoreLostWallets().catch(() => setStatus('failed'))
  }
  // The launch screen is still there.
  if (status === 'looking') return null
  if (status === 'unreadable') return unreadable
  if (madeAt === undefined) return children
  return (
    <StartFailure
      icon="WalletOutline"
      title={title}
      description={status === 'failed' ? ETranslations.wallet_copy_failed : ETranslations.wallet_copy_desc}
      values={{ date: formatDate(madeAt, { hideSeconds: true }) }}
      button={ETranslations.wallet_copy_restore}
      isBusy={status === 'restoring'}
      onPress={restore}
      secondary={secondary}
    />
  )
}
