/*
 * Lists wallets under a translated title and, once one is picked, opens the page that leads to its
 * phrase. The wallet's id and isBackup are handed over as route params, and the later pages of the
 * flow pass them on and add the handle.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { PhraseWalletList } from '@kit/components/WalletListView/PhraseWalletList'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPages, type ManualBackupParamList } from '@shared/routes'

/** The user picks the wallet whose phrase they want to write down. */
export default function ManualBackupSelectWalletPage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ManualBackupParamList>()
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_select_wallet })} />
      <Page.Body>
        <PhraseWalletList
          onPick={({ id: walletId }) =>
            navigation.push(EOnboardingPages.BeforeShowRecoveryPhrase, { walletId, isBackup: true })
          }
        />
      </Page.Body>
    </Page>
  )
}
