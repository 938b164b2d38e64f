/*
 * Lets the user choose whose phrase goes on the plate. Picking a wallet fetches its phrase from
 * the background, keeps it under a handle and pushes the dot page with the wallet's name as title.
 * The row below the wallets leads to the page for entering another phrase, which makes its own
 * handle.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { WalletListView } from '@kit/components/WalletListView/WalletListView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listHdWallets } from '@kit/utils/listHdWallets'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDorvekRoutes, type ModalDorvekParamList } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** The phrase for the plate is that of a wallet, or one that the user enters. */
export default function UserOptions() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDorvekParamList>()
  const keepSecret = useKeepSecret({ isShown: true })
  // Undefined until the wallets are loaded. The row for entering a phrase is the list's footer, so
  // it waits for them too.
  const { result: wallets } = usePromiseResult(listHdWallets, [])

  const showDots = ({ id: walletId, name: title }: RefilledWallet) =>
    tryWithToast(async () => {
      // Awaited before anything is kept or pushed: if the request is rejected, no handle is made
      // and the user stays on this page.
      const { mnemonic } = await backgroundApiProxy.serviceAccount.getHDAccountMnemonic({
        walletId,
        reason: EReasonForNeedPassword.RevealSecret,
      })
      // Only the handle enters the route params; the mnemonic itself stays out of the navigation
      // state.
      navigation.push(EModalDorvekRoutes.BackupDotMap, { mnemonicHandle: keepSecret(mnemonic), title })
    })
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.dorvek_which_phrase })} />
      <Page.Body>
        {wallets && (
          <WalletListView
            walletList={wallets}
            onPick={showDots}
            ListFooterComponent={
              <ListItem
                icon="PencilOutline"
                title={formatMessage({ id: ETranslations.global_enter_recovery_phrase })}
                subtitle={formatMessage({ id: ETranslations.dorvek_other_phrase_desc })}
                drillIn
                onPress={() => navigation.push(EModalDorvekRoutes.BackupRecoveryPhrase)}
              />
            }
          />
        )}
      </Page.Body>
    </Page>
  )
}
