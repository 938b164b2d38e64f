import { useEffect, useState, type ReactNode } from 'react'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

type WalletDataUnsavedProps = {
  onRetry: () => void
  /** The app. It can still show the recovery phrases. */
  children: ReactNode
}

/** The wallets are erased, and only this page's memory still has them. */
export function WalletDataUnsaved({ onRetry, children }: WalletDataUnsavedProps) {
  const [isOpened, setIsOpened] = useState(false)
  useEffect(() => platform.appExit.hold(), [])
  if (isOpened) return children
  return (
    <StartFailure
      icon="ErrorOutline"
      title={ETranslations.wallet_unsaved_title}
      description={ETranslations.wallet_unsaved_desc}
      button={ETranslations.global_retry}
      onPress={onRetry}
      secondary={{ button: ETranslations.wallet_unsaved_show, onPress: () => setIsOpened(true) }}
    />
  )
}
