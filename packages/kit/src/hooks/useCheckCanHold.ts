import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast, useInPageDialog } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetListRoutes, EModalRoutes, type TokenManagerParams } from '@shared/routes'
import type { SwapToken } from '@shared/types/swapToken'
import { useAppNavigation } from './useAppNavigation'

type Payout = {
  token: SwapToken
  address: string
  /** Missing while nobody knows it. */
  amount?: string
  /** Who can have the account hold the token. Nobody where it is somebody else's. */
  owner?: TokenManagerParams
  /** What to tell them, with the token's `symbol`. */
  reason: ETranslations
}

/** Says why an account couldn't be paid out, and leads its owner to where that is mended. */
export function useCheckCanHold(): (payout: Payout) => Promise<boolean> {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const navigation = useAppNavigation()

  const tellLack = ({ token, owner, reason }: Payout) => {
    const { symbol, contractAddress } = token
    if (!owner) {
      Toast.error({ title: formatMessage({ id: ETranslations.send_refused_token_not_added }) })
      return
    }
    dialog.confirm({
      title: formatMessage({ id: ETranslations.swap_add_token_first }, { symbol }),
      description: formatMessage({ id: reason }, { symbol }),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      onConfirm: () =>
        navigation.pushModal(EModalRoutes.MainModal, {
          screen: EModalAssetListRoutes.AddCustomTokenModal,
          params: { ...owner, token: { ...token, address: contractAddress } },
        }),
    })
  }

  return async (payout) => {
    const { token, address, amount } = payout
    try {
      if ((await backgroundApiProxy.serviceSwap.checkPayout({ token, address, amount })) === 'possible')
        return true
      tellLack(payout)
    } catch (error) {
      Toast.error({ title: getErrorText(error) })
    }
    return false
  }
}
