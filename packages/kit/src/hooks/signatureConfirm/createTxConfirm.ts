/*
 * Turns a request into unsigned transactions and opens the page that confirms them.
 * `navigationToTxConfirm` first checks on a Lightning network whether the recipient is an LNURL,
 * which has pages of its own; everything else goes through `normalizeTxConfirm` to `open`. The
 * promises resolve once a page is pushed, not once something is signed: that outcome comes through
 * the callbacks.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { signatureConfirmPages } from '@kit/views/SignatureConfirm/pages'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  EModalRoutes,
  EModalSignatureConfirmRoutes,
  type ModalSignatureConfirmParamList,
} from '@shared/routes'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { AppNavigation } from '../useAppNavigation'
import { prepareUnsignedTxs } from './prepareUnsignedTxs'
import type { TxConfirmRequest } from './TxConfirmRequest'

type Params = {
  navigation: AppNavigation<ModalSignatureConfirmParamList>
  accountId: string
  networkId: string
}

/**
 * With an `onFail`, an `Error` goes there and the caller's promise resolves. Without one, or for a
 * thrown value that is no `Error`, the promise rejects.
 */
function tellFailure({ onFail }: TxConfirmRequest, error: unknown): void {
  if (!onFail || !(error instanceof Error)) throw error
  onFail(error)
}

/** Prepares transactions and opens their confirmation. */
export function createTxConfirm({ navigation, ...account }: Params) {
  const open = async ({ sameModal, isWanted = () => true, ...request }: TxConfirmRequest) => {
    // Callbacks and page options are taken out here, so that they don't go to the background with
    // the preparation.
    const { onSuccess, onFail, onCancel, signOnly, useFeeInTx, feeInfoEditable, warnings, ...others } =
      request
    const { transferPayload, sourceInfo, ...preparation } = others
    const { TxConfirm, TxConfirmFromSwap } = EModalSignatureConfirmRoutes
    const screen = request.isInternalSwap ? TxConfirmFromSwap : TxConfirm
    // Without its code, the page would open with nothing on it. It says so itself when there is none.
    const loading = signatureConfirmPages[screen].component.preload().catch(() => undefined)
    const unsignedTxs = await prepareUnsignedTxs({ ...preparation, ...account })
    // What a chain adds here is good to know, but not needed.
    const facts = await backgroundApiProxy.serviceSignatureConfirm
      .preActionsBeforeConfirm({ ...account, unsignedTxs })
      .catch(() => undefined)
    await loading
    // Asked after the last `await`, since the user may have left during any of them. `onCancel`
    // lets a caller who waits for an outcome go on.
    if (!isWanted()) {
      onCancel?.()
      return
    }

    const params = {
      ...account,
      unsignedTxs,
      transferPayload: facts ? { ...transferPayload, ...facts } : transferPayload,
      signOnly,
      useFeeInTx,
      feeInfoEditable,
      warnings,
      sourceInfo,
      onSuccess,
      onFail,
      onCancel,
    }
    if (sameModal) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SignatureConfirmModal, { screen, params })
  }

  const normalizeTxConfirm = async (request: TxConfirmRequest): Promise<void> => {
    try {
      await open(request)
    } catch (error) {
      tellFailure(request, error)
    }
  }

  const navigationToTxConfirm = async (request: TxConfirmRequest): Promise<void> => {
    if (!networkHelpers.isLightningNetworkByNetworkId(account.networkId)) return normalizeTxConfirm(request)
    const { transfersInfo = [], onSuccess, onFail, onCancel } = request
    const [transferInfo] = transfersInfo
    // Thrown outside the `try`, so this rejects even when there is an `onFail`.
    if (!transferInfo || transfersInfo.length > 1) {
      throw new KelvraLocalError('Only one transfer is supported for lightning send')
    }
    let lnurlDetails: LnurlDetails | null
    try {
      const { networkId } = account
      lnurlDetails = await backgroundApiProxy.serviceLightning.findAndValidateLnurl({
        networkId,
        toVal: transferInfo.to,
      })
    } catch (error) {
      return tellFailure(request, error)
    }
    // No details means an ordinary recipient, which takes the usual way.
    if (!lnurlDetails) return normalizeTxConfirm(request)
    const params = { ...account, isSendFlow: true, lnurlDetails, onSuccess, onFail, onCancel } as const
    const { LnurlAuth, LnurlPayRequest, LnurlWithdraw } = EModalSignatureConfirmRoutes
    // Any tag but these two ends on the pay page, the only one that needs the transfer.
    if (lnurlDetails.tag === 'login') navigation.push(LnurlAuth, params)
    else if (lnurlDetails.tag === 'withdrawRequest') navigation.push(LnurlWithdraw, params)
    else navigation.push(LnurlPayRequest, { ...params, transfersInfo })
  }
  return { navigationToTxConfirm, normalizeTxConfirm }
}
