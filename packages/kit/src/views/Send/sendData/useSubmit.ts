/*
 * Returns a function that validates the form and, if it passes, builds a transfer from it and
 * opens the confirmation. The amount comes from the user, the recipient or the NFT count,
 * depending on what is sent and to whom. The callbacks are split off from the params and handed on
 * to the confirmation, and the rest serves to tell whether this is still the payment that was
 * ordered.
 */
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EAssetType } from '@shared/enums/assetType'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SendDataInputParams } from '@shared/routes'
import { toTokenAmount } from '../amounts/toTokenAmount'
import { buildTransfer } from './buildTransfer'
import type { SendFormValues } from './SendFormValues'
import type { SendForm } from './useSendForm'

/** Hands what was filled in to the confirmation. Nothing happens while anything about it is unknown or wrong. */
export function useSubmit({
  send: {
    form,
    values,
    details,
    vaultSettings,
    recipientAmount,
    account,
    terms,
    isMaxSend,
    inputMethodRef,
    isPricedRef,
  },
  params: { onSuccess, onFail, onCancel, ...given },
}: {
  send: SendForm
  params: SendDataInputParams
}) {
  const [{ isCustomTxMessageEnabled }] = useSettingsPersistAtom()
  const { accountId, networkId } = values
  const { navigationToTxConfirm } = useSignatureConfirm({ accountId, networkId })

  const submit = async ({ to, amount: typed, nftAmount, ...fields }: SendFormValues) => {
    if (!to.resolved || !account || !vaultSettings || !details) return
    const { tokenDetails, nftDetails } = details
    // All of a balance, shown as its value, is sent as the balance itself. Dividing the rounded
    // value by the price could give slightly more or less than is there.
    const wholeBalance = terms.isFiat && isMaxSend ? tokenDetails?.balanceParsed : undefined
    // A typed amount is converted to coins: 100 of money at a price of 4 becomes 25. If the user
    // isn't asked, the recipient's own amount counts, or '0' where it names none, and the typed
    // text is ignored.
    const typedAmount = recipientAmount?.isAsked
      ? (wholeBalance ?? toTokenAmount({ ...terms, amount: typed }))
      : (recipientAmount?.amount ?? '0')
    const amount = nftDetails ? nftAmount : typedAmount
    const { transferInfo, transferPayload } = buildTransfer({
      from: account.address,
      amount,
      isMaxSend: isMaxSend && recipientAmount?.isAsked === true,
      tokenInfo: tokenDetails?.info,
      nftDetails,
      vaultSettings,
      isCustomTxMessageEnabled,
      values: { ...fields, to: { ...to, resolved: to.resolved } },
    })
    const { send: log } = defaultLogger.transaction
    log.addressInput({ addressInputMethod: inputMethodRef.current })
    log.amountInput({
      tokenType: nftDetails ? EAssetType.NFT : EAssetType.Token,
      tokenSymbol: nftDetails ? nftDetails.metadata?.name : tokenDetails?.info.symbol,
      tokenAddress: nftDetails
        ? `${nftDetails.collectionAddress}:${nftDetails.itemId}`
        : tokenDetails?.info.address,
    })
    // The user may have changed the form since the order came. The mark holds only while both the
    // recipient and the network are those of the order.
    const isOrdered = given.isOrdered && to.raw === given.address && networkId === given.networkId
    await tryWithToast(() =>
      navigationToTxConfirm({
        transfersInfo: [{ ...transferInfo, isOrdered }],
        transferPayload: { ...transferPayload, isPriced: terms.isFiat || isPricedRef.current },
        sameModal: true,
        isInternalTransfer: true,
        onSuccess,
        onFail,
        onCancel,
      }),
    )
  }
  return () => form.handleSubmit(submit)()
}
