/*
 * Shown when the stored data can't be read. The first time it offers only a restart; if one was
 * asked for within the last minute, it looks for the copy and offers that, with the restart as the
 * second way.
 */
import { useState } from 'react'
import { platform } from '@platform/index'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { appStorage } from '@shared/storage/appStorage'
import { EAppSyncStorageKeys } from '@shared/storage/EAppSyncStorageKeys'
import { LostWallets } from './LostWallets'
import { StartFailure } from './StartFailure'

const { syncStorage } = appStorage
const key = EAppSyncStorageKeys.wallet_data_retried_at

/**
 * A retry at 12:00:00 still counts at 12:00:40, but no longer at 12:05:00.
 */
const hasJustRetried = () => checkIsRecent(syncStorage.getNumber(key), getTimeDurationMs({ minute: 1 }))

function retry() {
  // Must be stored before the restart, which ends this page and its state. Without it the copy
  // would never be offered.
  syncStorage.set(key, Date.now())
  platform.appRestart.restart()
}

/** What is stored can't be read. Nothing is taken for empty: the app starts again, and only then offers the copy. */
export function WalletDataFailure() {
  // Read once at mount, so the offer doesn't vanish when the minute runs out.
  const [hasRetried] = useState(hasJustRetried)
  const failure = (
    <StartFailure
      icon="ErrorOutline"
      title={ETranslations.wallet_data_failed_title}
      description={ETranslations.wallet_data_failed_desc}
      button={ETranslations.global_retry}
      onPress={retry}
    />
  )
  if (!hasRetried) return failure
  return (
    <LostWallets
      title={ETranslations.wallet_data_failed_title}
      secondary={{ button: ETranslations.global_retry, onPress: retry }}
    >
      {failure}
    </LostWallets>
  )
}
