import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { EmptyWallet } from '@kit/components/Empty'
import { WalletListView } from '@kit/components/WalletListView/WalletListView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { WALLET_TYPE_HD } from '@shared/constants/walletTypes'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPages, type ManualBackupParamList } from '@shared/routes'

async function listWallets() {
  const { wallets } = await backgroundApiProxy.serviceAccount.getWallets()
  return wallets.filter(({ type }) => type === WALLET_TYPE_HD)
}

/** Of the wallets that have a recovery phrase, the user picks the one to back up. */
export default function ManualBackupSelectWalletPage() {
  const intl = useIntl()
  const navigation = useAppNavigation<ManualBackupParamList>()
  const { result: wallets } = usePromiseResult(listWallets, [])
  return (
    <Page>
      <Page.Header title={intl.formatMessage({ id: ETranslations.global_select_wallet })} />
      <Page.Body>
        {wallets && (
          <WalletListView
            walletList={wallets}
            ListEmptyComponent={<EmptyWallet />}
            onPick={({ id: walletId }) =>
              navigation.push(EOnboardingPages.BeforeShowRecoveryPhrase, { walletId, isBackup: true })
            }
          />
        )}
      </Page.Body>
    </Page>
  )
}
