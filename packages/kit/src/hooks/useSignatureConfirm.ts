import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  EModalRoutes,
  EModalSignatureConfirmRoutes,
  type ModalSignatureConfirmParamList,
} from '@shared/routes'
import type { MessageConfirmRequest } from './signatureConfirm/MessageConfirmRequest'
import { prepareUnsignedTxs } from './signatureConfirm/prepareUnsignedTxs'
import type { TxConfirmRequest } from './signatureConfirm/TxConfirmRequest'
import { useAppNavigation, type AppNavigation } from './useAppNavigation'

type Account = { accountId: string; networkId: string }
type Navigation = AppNavigation<ModalSignatureConfirmParamList>

export type SignatureConfirm = {
  /** Settles when the confirmation is open. A failure goes to `onFail`, or else to the caller. */
  navigationToTxConfirm: (request: TxConfirmRequest) => Promise<void>
  /** The same, for a recipient that is known to be no Lightning request. */
  normalizeTxConfirm: (request: TxConfirmRequest) => Promise<void>
  navigationToMessageConfirm: (request: MessageConfirmRequest) => void
  /** Gives the signature. */
  navigationToMessageConfirmAsync: (
    request: Omit<MessageConfirmRequest, 'onSuccess' | 'onFail' | 'onCancel'>,
  ) => Promise<string>
}

/** The way of all screens to the user's signature. */
export function useSignatureConfirm({ accountId, networkId }: Account): SignatureConfirm {
  const navigation = useAppNavigation<ModalSignatureConfirmParamList>()
  const messages = useMemo(() => createMessageConfirm(navigation), [navigation])
  const transactions = useMemo(
    () => createTxConfirm({ navigation, accountId, networkId }),
    [navigation, accountId, networkId],
  )
  return useMemo(() => ({ ...transactions, ...messages }), [transactions, messages])
}

function createTxConfirm({ navigation, ...account }: Account & { navigation: Navigation }) {
  const open = async ({ sameModal, ...request }: TxConfirmRequest) => {
    const { onSuccess, onFail, onCancel, signOnly, useFeeInTx, feeInfoEditable, ...others } = request
    const outcome = { onSuccess, onFail, onCancel }
    const { transferPayload, ...preparation } = others
    const unsignedTxs = await prepareUnsignedTxs({ ...preparation, ...account })
    // What a chain adds here is good to know, but not needed.
    const facts = await backgroundApiProxy.serviceSignatureConfirm
      .preActionsBeforeConfirm({ ...account, unsignedTxs })
      .catch(() => undefined)

    const { TxConfirm, TxConfirmFromSwap } = EModalSignatureConfirmRoutes
    const screen = request.isInternalSwap ? TxConfirmFromSwap : TxConfirm
    const params = {
      ...account,
      unsignedTxs,
      transferPayload: facts ? { ...transferPayload, ...facts } : transferPayload,
      ...outcome,
      signOnly,
      useFeeInTx,
      feeInfoEditable,
    }
    if (sameModal) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SignatureConfirmModal, { screen, params })
  }

  const tellFailure = async ({ onFail }: TxConfirmRequest, task: () => Promise<void>) => {
    try {
      await task()
    } catch (error) {
      if (!onFail || !(error instanceof Error)) throw error
      onFail(error)
    }
  }

  const normalizeTxConfirm = (request: TxConfirmRequest) => tellFailure(request, () => open(request))
  const navigationToTxConfirm = async (request: TxConfirmRequest) => {
    if (!networkHelpers.isLightningNetworkByNetworkId(account.networkId)) return normalizeTxConfirm(request)
    if (request.transfersInfo?.length !== 1) {
      throw new KelvraLocalError('Only one transfer is supported for lightning send')
    }
    // Its recipients may ask for more than a payment, which no page answers yet.
    return tellFailure(request, async () => {
      throw new NotImplemented()
    })
  }
  return { navigationToTxConfirm, normalizeTxConfirm }
}

function createMessageConfirm(navigation: Navigation) {
  const navigationToMessageConfirm = ({ sameModal, ...params }: MessageConfirmRequest) => {
    const screen = EModalSignatureConfirmRoutes.MessageConfirm
    if (sameModal) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SignatureConfirmModal, { screen, params })
  }
  const navigationToMessageConfirmAsync: SignatureConfirm['navigationToMessageConfirmAsync'] = (request) =>
    new Promise((resolve, reject) => {
      navigationToMessageConfirm({
        ...request,
        onSuccess: resolve,
        onFail: reject,
        onCancel: () =>
          reject(
            new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.feedback_user_rejected })),
          ),
      })
    })
  return { navigationToMessageConfirm, navigationToMessageConfirmAsync }
}
