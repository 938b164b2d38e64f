import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast, useInPageDialog } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSwapAccountsAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetListRoutes, EModalRoutes } from '@shared/routes'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'

/** Says why the receiving account couldn't be paid out, and leads the account's owner to where that is mended. */
export function useCheckPayout(): (offer: SwapQuoteResult) => Promise<boolean> {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const navigation = useAppNavigation()
  const { address } = useSwapAddressInfo(ESwapDirectionType.TO)
  const [{ [ESwapDirectionType.TO]: own }] = useSwapAccountsAtom()

  const tellLack = ({ toTokenInfo: token }: SwapQuoteResult) => {
    const { symbol, networkId, contractAddress } = token
    const { wallet, account, indexedAccount, deriveType = '', isOthersWallet } = own?.accountInfo ?? {}
    if (address !== own?.address || !wallet || !account) {
      Toast.error({ title: formatMessage({ id: ETranslations.send_refused_token_not_added }) })
      return
    }
    dialog.confirm({
      title: formatMessage({ id: ETranslations.swap_add_token_first }, { symbol }),
      description: formatMessage({ id: ETranslations.swap_account_cant_hold }, { symbol }),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      onConfirm: () =>
        navigation.pushModal(EModalRoutes.MainModal, {
          screen: EModalAssetListRoutes.AddCustomTokenModal,
          params: {
            walletId: wallet.id,
            accountId: account.id,
            indexedAccountId: indexedAccount?.id,
            networkId,
            deriveType,
            isOthersWallet,
            token: { ...token, address: contractAddress },
          },
        }),
    })
  }

  return async (offer) => {
    if (!address) return true
    const { toTokenInfo: token, minToAmount: amount = offer.toAmount } = offer
    try {
      if ((await backgroundApiProxy.serviceSwap.checkPayout({ token, address, amount })) === 'possible')
        return true
      tellLack(offer)
    } catch (error) {
      Toast.error({ title: getErrorText(error) })
    }
    return false
  }
}
