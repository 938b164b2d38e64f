/*
 * Lists the phrase wallets and gives the picked one back to whoever opened the page. The answer
 * travels through callbacks in the route params, so the opener must supply both `onPick` and
 * `onLeave`.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { PhraseWalletList } from '@kit/components/WalletListView/PhraseWalletList'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ELyskaCardRoutes, LyskaCardParamList } from '@shared/routes'

/** The user picks the wallet for the card. */
export default function SelectWalletPage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<LyskaCardParamList>()
  const { params } = useAppRoute<LyskaCardParamList, ELyskaCardRoutes.LyskaCardSelectWallet>()
  return (
    <Page onClose={params.onLeave}>
      <Page.Header title={formatMessage({ id: ETranslations.settings_select_wallet })} />
      <Page.Body>
        <PhraseWalletList
          onPick={(wallet) => {
            // The opener gets the wallet before the page is popped, and the pop doesn't wait for
            // it.
            params.onPick(wallet)
            navigation.pop()
          }}
        />
      </Page.Body>
    </Page>
  )
}
