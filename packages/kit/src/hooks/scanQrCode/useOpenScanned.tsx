import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, rootNavigationRef, useClipboard } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { connectByLink } from '@kit/utils/connectByLink'
import { findSenderOf } from '@kit/utils/findSenderOf'
import { handleDeepLinkUrl } from '@kit/utils/handleDeepLinkUrl'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraLocalError } from '@shared/errors'
import { EKelvraDeepLinkPath } from '@shared/links/EKelvraDeepLinkPath'
import { openUrlExternal } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSendRoutes, ERootRoutes, ETabHomeRoutes, ETabRoutes } from '@shared/routes'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { describeScanned } from './describeScanned'
import { getAccountIdOnNetwork } from './getAccountIdOnNetwork'
import { loadScannedPayment } from './loadScannedPayment'
import { readPayment, type ScannedPayment } from './readPayment'
import { ScannedPaymentView, ScannedText } from './ScannedViews'

type Scanned = {
  result: QRCodeResult
  account?: NetworkAccount
  network?: ServerNetwork
  defaultHandler?: (text: string) => unknown
}

/** Most codes are an address and nothing else, which fits many networks. The one that the user is on comes first. */
async function findRecipient({ result, network }: Scanned): Promise<ScannedPayment | undefined> {
  if (result.type !== EQRCodeHandlerType.UNKNOWN || typeof result.data !== 'string') return undefined
  const { serviceNetwork } = backgroundApiProxy
  const { detectedNetworks } = await serviceNetwork.detectNetworksByAddress({ address: result.data })
  const ids = detectedNetworks.flatMap(({ networks }) => networks.map(({ networkId }) => networkId))
  const networkId = ids.find((id) => id === network?.id) ?? ids[0]
  const found = networkId ? await serviceNetwork.getNetworkSafe({ networkId }) : undefined
  return found && { address: result.data, network: found }
}

/** The account that the user is in, or what it is on the network of the code. */
async function findPayer({ account, network }: { account: NetworkAccount; network: ServerNetwork }) {
  if (account.impl === network.impl) return account.id
  const accountId = await getAccountIdOnNetwork({ account, network })
  const { indexedAccountId } = account
  return findSenderOf({ token: { accountId, networkId: network.id }, indexedAccountId })
}

/** Opens the page of the app's that a link leads to, if there is one. */
async function openAccountLink({ type, data, raw }: QRCodeResult): Promise<boolean> {
  if (type === EQRCodeHandlerType.URL_ACCOUNT) {
    const { networkId, address } = data
    rootNavigationRef.navigate(ERootRoutes.Main, {
      screen: ETabRoutes.Home,
      params: { screen: ETabHomeRoutes.TabHomeUrlAccountLanding, params: { networkId, address } },
    })
    return true
  }
  const isOwn =
    type === EQRCodeHandlerType.DEEPLINK && data.urlPathList[0] === EKelvraDeepLinkPath.url_account
  if (isOwn) await handleDeepLinkUrl({ url: raw })
  return isOwn
}

/** Shows what was scanned, and offers what can be done with it. Nothing is opened or paid before the user says so. */
export function useOpenScanned(): (scanned: Scanned) => Promise<void> {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { copyText } = useClipboard()

  return useCallback(
    async (scanned) => {
      const { result, account, defaultHandler } = scanned
      const offer = { onCancelText: formatMessage({ id: ETranslations.global_copy }) }

      const pay = async (payment: ScannedPayment, isWanted: () => boolean) => {
        if (!account) return
        const { address, network } = payment
        const accountId = await findPayer({ account, network })
        if (!accountId) {
          const id = ETranslations.wallet_unsupported_network_title
          throw new KelvraLocalError(formatMessage({ id }, { network: network.name }))
        }
        const asked = await loadScannedPayment({ accountId, result, payment })
        // Whoever closed the dialog meanwhile may be paying somebody else.
        if (!isWanted()) return
        navigation.pushModal(EModalRoutes.SendModal, {
          screen: EModalSendRoutes.SendDataInput,
          params: { accountId, networkId: network.id, address, ...asked },
        })
      }
      const asked = readPayment(result)
      const payment = asked ?? (await findRecipient(scanned))
      if (payment) {
        const canPay = account && !accountHelpers.isWatchingAccount({ accountId: account.id })
        Dialog.show({
          ...offer,
          title: formatMessage({ id: asked ? ETranslations.scan_payment : ETranslations.global_address }),
          renderContent: <ScannedPaymentView payment={payment} result={result} isNetworkNamed={!!asked} />,
          onCancel: () => copyText(payment.address),
          showConfirmButton: canPay,
          onConfirmText: formatMessage({ id: ETranslations.global_send }),
          onConfirm: async ({ preventClose, isExist }) => {
            if (!(await tryWithToast(() => pay(payment, isExist)))) preventClose()
          },
        })
        return
      }
      if (await openAccountLink(result)) return
      if (result.type === EQRCodeHandlerType.WALLET_CONNECT) {
        await connectByLink(result.data.wcUri)
        return
      }
      if (defaultHandler) {
        await defaultHandler(result.raw)
        return
      }
      const { title, description } = describeScanned(result.type)
      // Within the text, marks that turn the reading direction could pass one site off for another.
      const link = result.type === EQRCodeHandlerType.URL ? safeParseURL(result.raw) : undefined
      Dialog.show({
        ...offer,
        title: formatMessage({ id: title }),
        description: link?.host ?? (description && formatMessage({ id: description })),
        renderContent: <ScannedText text={link?.href ?? result.raw} />,
        onCancel: () => copyText(result.raw),
        showConfirmButton: link !== undefined,
        onConfirmText: formatMessage({ id: ETranslations.scan_open_link }),
        onConfirm: () => openUrlExternal(result.raw),
      })
    },
    [formatMessage, navigation, copyText],
  )
}
