/*
 * Decides what happens after a scan, from a parsed result to a dialog or a page. The order
 * matters: a payment or address is tried first, then the app's own links, wallet connections,
 * device codes and the caller's handler, and what is left is described in a dialog. Each step that
 * takes the code returns, so at most one of them acts. Paying happens inside the dialog's
 * confirmation, where the payer, the Lightning page and the token are looked up in turn.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, useClipboard } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { describeKeyOrAddress } from '@kit/utils/askIfAddress'
import { connectByLink } from '@kit/utils/connectByLink'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { deviceKeys } from '@shared/airGap/airGapRecords'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraLocalError } from '@shared/errors'
import { getLnurlServiceUrl } from '@shared/lightning/lnurlTexts'
import { openUrlExternal, openUrlInDiscovery } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalRoutes, EModalSendRoutes } from '@shared/routes'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { describeScanned } from './describeScanned'
import { findLnurlPage } from './findLnurlPage'
import { findPayer } from './findPayer'
import { findScannedRecipient } from './findScannedRecipient'
import { loadScannedPayment } from './loadScannedPayment'
import { offerDevice } from './offerDevice'
import { openOwnLink } from './openOwnLink'
import { readPayment, type ScannedPayment } from './readPayment'
import { ScannedPaymentView, ScannedText } from './ScannedViews'

/**
 * Without an account the code is still shown, but can't be paid. The network is a preference for
 * addresses that fit several, and the handler gets texts that no earlier step took.
 */
type Scanned = {
  result: QRCodeResult
  account?: NetworkAccount
  network?: ServerNetwork
  defaultHandler?: (text: string) => unknown
}

/** What is said of a code that asks for a payment, or is an address. */
function describePayment({
  result,
  payment,
}: {
  result: QRCodeResult
  payment: ScannedPayment & { mayBeKey?: boolean }
}) {
  const { formatMessage } = appLocale.intl
  const { address, network } = payment
  const isOnLightning = networkHelpers.isLightningNetworkByNetworkId(network.id)
  // Set only for a Lightning address that leads to a service. An invoice has none and goes on to
  // the payment view below.
  const serviceUrl = isOnLightning ? getLnurlServiceUrl(address) : undefined
  if (serviceUrl) {
    // It may as well pay out or let in, and says so on a page of its own.
    return {
      title: network.name,
      description: new URL(serviceUrl).host,
      renderContent: <ScannedText text={address} />,
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
    }
  }
  // Plain text arrives as UNKNOWN even if it is an invoice, so Lightning counts as a request as
  // well. Any other plain text is just an address, and is shown without amount or network.
  const isRequest = isOnLightning || result.type !== EQRCodeHandlerType.UNKNOWN
  // The key warning is spread last, so that its texts replace the ones above it when the address
  // may be a private key.
  return {
    title: formatMessage({ id: isRequest ? ETranslations.scan_payment : ETranslations.global_address }),
    renderContent: <ScannedPaymentView payment={payment} result={result} isNetworkNamed={isRequest} />,
    onConfirmText: formatMessage({ id: ETranslations.global_send }),
    ...(payment.mayBeKey && describeKeyOrAddress()),
  }
}

/** The wallet's own browser, where a site finds the wallet. It takes encrypted sites only. */
const openLink = (url: string) =>
  url.startsWith('https:') ? openUrlInDiscovery({ url }) : openUrlExternal(url)

/** Shows what was scanned, and offers what can be done with it. Nothing is opened or paid before the user says so. */
export function useOpenScanned(): (scanned: Scanned) => Promise<void> {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { copyText } = useClipboard()

  return useCallback(
    async (scanned) => {
      const { result, account, network: shownNetwork, defaultHandler } = scanned
      // Every dialog here uses its cancel button for copying. What is copied differs, so each sets
      // its own onCancel.
      const offer = { onCancelText: formatMessage({ id: ETranslations.global_copy }) }

      // Throws when there is no account to pay from or no token to pay with, and leaves it to the
      // caller to show the error. Each wait can outlast the dialog, so isWanted is asked right
      // before a page is pushed.
      const pay = async (payment: ScannedPayment, isWanted: () => boolean) => {
        if (!account) return
        const { address, network } = payment
        const accountId = await findPayer({ account, network })
        if (!accountId) {
          const id = ETranslations.wallet_unsupported_network_title
          throw new KelvraLocalError(formatMessage({ id }, { network: network.name }))
        }
        // Whoever closed the dialog meanwhile may be paying somebody else.
        const lnurlPage = await findLnurlPage({ accountId, payment })
        // Has to come before the token is loaded: a login or withdrawal sends nothing, and must
        // not end up on the send page.
        if (lnurlPage) {
          if (isWanted()) navigation.pushModal(EModalRoutes.SignatureConfirmModal, lnurlPage)
          return
        }
        // No chosen token is passed, so the one that the code names is loaded, or the network's
        // own coin if it names none.
        const request = await loadScannedPayment({ accountId, result, payment })
        if (!isWanted()) return
        navigation.pushModal(EModalRoutes.SendModal, {
          screen: EModalSendRoutes.SendDataInput,
          params: { accountId, networkId: network.id, address, ...request },
        })
      }
      // UNKNOWN means that parsing recognised no format, so the whole text is tried as an invoice
      // or address. For known types the recipient comes from the parsed data, and is undefined if
      // the code can't be paid.
      const payment =
        result.type === EQRCodeHandlerType.UNKNOWN
          ? await findScannedRecipient({ text: result.raw, network: shownNetwork })
          : readPayment(result)
      if (payment) {
        // A watched account can't sign, so its user can copy the address but isn't offered to pay.
        const canPay = account && !accountHelpers.isWatchingAccount({ accountId: account.id })
        Dialog.show({
          ...offer,
          ...describePayment({ result, payment }),
          // Just the recipient, without the scheme, amount or other parts of the code.
          onCancel: () => copyText(payment.address),
          showConfirmButton: canPay,
          onConfirm: async ({ preventClose, isExist }) => {
            // A failed payment shows a toast and keeps the dialog open, so the user can try again
            // or still copy the address.
            if (!(await tryWithToast(() => pay(payment, isExist)))) preventClose()
          },
        })
        return
      }
      // Comes before the caller's handler, so a link to one of the app's pages isn't handed over
      // as mere text.
      if (await openOwnLink(result, navigation)) return
      if (result.type === EQRCodeHandlerType.WALLET_CONNECT) {
        await connectByLink(result.data.wcUri)
        return
      }
      const scannedUr = result.type === EQRCodeHandlerType.ANIMATION_CODE ? result.data.fullUr : undefined
      // Other animated codes aren't device keys and fall through to the handler or the
      // description.
      if (scannedUr?.type === deviceKeys.type) {
        offerDevice(scannedUr)
        return
      }
      // A caller that passes a handler takes over everything from here on, web links included, and
      // the dialog below isn't shown.
      if (defaultHandler) {
        await defaultHandler(result.raw)
        return
      }
      const { title, description } = await describeScanned(result)
      // Within the text, marks that turn the reading direction could pass one site off for another.
      const link = result.type === EQRCodeHandlerType.URL ? safeParseURL(result.raw) : undefined
      Dialog.show({
        ...offer,
        title: formatMessage({ id: title }),
        description: link?.host ?? (description && formatMessage({ id: description })),
        renderContent: <ScannedText text={link?.href ?? result.raw} />,
        // Copies the text as scanned, while the box shows a link in its parsed form, so the two
        // can differ slightly.
        onCancel: () => copyText(result.raw),
        showConfirmButton: link !== undefined,
        onConfirmText: formatMessage({ id: ETranslations.scan_open_link }),
        // Opens the same parsed address that the box shows. One that begins with https: goes to
        // the wallet's browser, and one with http: to the external one.
        onConfirm: () => openLink(link?.href ?? result.raw),
      })
    },
    [formatMessage, navigation, copyText],
  )
}
