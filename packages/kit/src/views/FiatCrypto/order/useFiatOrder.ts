import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { KelvraError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { openPrivateUrlInApp } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalFiatCryptoRoutes,
  EModalRoutes,
  EModalSendRoutes,
  type ModalFiatCryptoParamList,
} from '@shared/routes'
import type { FiatOrder, FiatOrderType, FiatToken } from '@shared/types/fiatCrypto'

const { SellModal } = EModalFiatCryptoRoutes
const pollingMs = 1500

/** Leads to the provider's page. What is agreed on there to be sold comes back as a payment to confirm. */
export function useFiatOrder({
  type,
  token: { networkId, address: tokenAddress },
  accountId,
  providerName,
}: {
  type: FiatOrderType
  token: FiatToken
  accountId: string
  providerName: string
}) {
  const navigation = useAppNavigation<ModalFiatCryptoParamList>()
  const { params } = useAppRoute<ModalFiatCryptoParamList, EModalFiatCryptoRoutes.SellModal>()
  const [order, setOrder] = useState<FiatOrder>()
  const ask = (orderId?: string) =>
    backgroundApiProxy.serviceFiatCrypto.openOrder({ type, networkId, tokenAddress, accountId, orderId })

  const open = () =>
    tryWithToast(async () => {
      // A sale that was agreed on in a page from before would wait for its payment in vain.
      const next = await ask(waitingFor)
      setOrder(next)
      openPrivateUrlInApp(next.url, providerName)
    })

  const pay = () =>
    tryWithToast(async () => {
      await whenAppUnlocked()
      // What was agreed on hours ago may have ended since.
      const next = await ask(order?.orderId)
      setOrder(next)
      if (!next.deposit) return
      const { address, amount, memo } = next.deposit
      const { serviceNetwork, serviceToken } = backgroundApiProxy
      const place = { accountId, networkId }
      const token = tokenAddress
        ? await serviceToken.getToken({ ...place, tokenIdOnNetwork: tokenAddress })
        : await serviceToken.getNativeToken(place)
      const { withMemo, withNote, withPaymentId } = await serviceNetwork.getVaultSettings(place)
      await whenAppUnlocked()
      if (!token || navigation.isClosed()) return
      // The provider's page has done its part.
      navigation.navigate(SellModal, params, { pop: true })
      if (memo && !withMemo && !withNote && !withPaymentId) {
        throw new KelvraError({ key: ETranslations.fiat_sell_needs_memo })
      }
      navigation.pushModal(EModalRoutes.SendModal, {
        screen: EModalSendRoutes.SendDataInput,
        // Sent once more, the same order would be paid twice.
        params: {
          ...place,
          token,
          address,
          isOrdered: true,
          amount,
          memo,
          onSuccess: () => navigation.popStack(),
        },
      })
    })

  const waitingFor = type === 'sell' && !order?.deposit ? order?.orderId : undefined
  useEffect(() => {
    if (!waitingFor) return undefined
    let isOver = false
    const follow = async () => {
      while (!isOver) {
        await wait(pollingMs)
        const next = isOver ? undefined : await ask(waitingFor).catch(() => undefined)
        if (isOver || !next?.deposit) continue
        setOrder(next)
        await pay()
        return
      }
    }
    void follow()
    return () => {
      isOver = true
    }
    // oxlint-disable-next-line react/exhaustive-deps -- an order keeps its account and token
  }, [waitingFor])

  return { open, pay, deposit: order?.deposit }
}
