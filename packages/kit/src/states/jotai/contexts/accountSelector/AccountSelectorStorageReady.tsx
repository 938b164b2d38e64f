/*
 * Picks one of three views from two flags in the scene's store: the failure, the children, or
 * nothing while neither flag is set. A retry runs the same `initFromStorage` as the first load,
 * for the scene of the surrounding provider, so both components need that provider above them.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { EmptyFailure } from '@kit/components/Empty'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAccountSelectorActions } from './actions'
import {
  useAccountSelectorSceneInfo,
  useAccountSelectorStorageFailedAtom,
  useAccountSelectorStorageReadyAtom,
} from './atoms'

function StorageFailure() {
  const intl = useIntl()
  const actions = useAccountSelectorActions()
  const scene = useAccountSelectorSceneInfo()
  return (
    <EmptyFailure
      flex={1}
      bg="$bgApp"
      title={intl.formatMessage({ id: ETranslations.wallet_data_failed_title })}
      description={intl.formatMessage({ id: ETranslations.wallet_data_failed_desc })}
      onRetry={() => actions.current.initFromStorage(scene)}
    />
  )
}

/** Holds its children back until the scene's choices are known, and says so when they can't be. */
export function AccountSelectorStorageReady({ children }: { children: ReactNode }) {
  const [isReady] = useAccountSelectorStorageReadyAtom()
  const [isFailed] = useAccountSelectorStorageFailedAtom()
  // Failure is asked first, so it shows whatever `isReady` says.
  if (isFailed) return <StorageFailure />
  return isReady && children
}
