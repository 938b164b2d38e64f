import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useForm } from '@components/index'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import type { EInputAddressChangeType } from '@shared/enums/addressActions'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SendDataInputParams } from '@shared/routes'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { SendFormValues } from './SendFormValues'
import { readMaxAmount } from './useAmountActions'
import { useRecipientAmount } from './useRecipientAmount'
import { useSendDetails } from './useSendDetails'

/** Where a send begins: in another account, on another network, or with another token. */
type Origin = { accountId: string; networkId: string; token: TokenInfo }

/** All that the send page holds, and what follows from it. */
export function useSendForm(params: SendDataInputParams) {
  const form = useForm<SendFormValues>({
    mode: 'onChange',
    defaultValues: {
      accountId: params.accountId,
      networkId: params.networkId,
      to: { raw: params.address ?? '', pending: Boolean(params.address) },
      amount: params.amount ?? '',
      nftAmount: '1',
      memo: '',
      paymentId: '',
      note: '',
      txMessage: '',
    },
  })
  const values = form.watch()
  const { accountId, networkId, to } = values
  const [token, setToken] = useState(params.isNFT ? undefined : params.token)
  const [isFiat, setIsFiat] = useState(false)
  const [unit, setUnit] = useState(ELightningUnit.SATS)
  const [isMaxSend, setIsMaxSend] = useState(false)
  /** Coins that were typed as their value, or that a code asks for: a moment later, the same bill is another amount. */
  const isPricedRef = useRef(params.amount !== undefined)
  const inputMethodRef = useRef<EInputAddressChangeType>(undefined)

  const nft = params.isNFT ? params.nft : undefined
  const subject = useMemo(() => ({ accountId, networkId, token, nft }), [accountId, networkId, token, nft])
  const { details, hasFailed, reload } = useSendDetails(subject)
  const vaultSettings = useVaultSettings({ networkId })
  const recipientAmount = useRecipientAmount({ vaultSettings, recipient: to.resolved })
  const { account, network } = useAccountData({ accountId, networkId })
  const tokenDetails = details?.tokenDetails
  const lightningUnit = networkHelpers.isLightningNetworkByNetworkId(networkId) ? unit : undefined
  const terms = { isFiat, lightningUnit, tokenDetails }

  const hasPrice = toDecimalOr(0, tokenDetails?.price).gt(0)

  // All of it may be another amount by now, or worth another. A moment later, it would replace what is typed meanwhile.
  useLayoutEffect(() => {
    if (isMaxSend && tokenDetails && (hasPrice || !isFiat)) {
      form.setValue('amount', readMaxAmount({ isFiat, lightningUnit, tokenDetails }))
    }
  }, [form, tokenDetails, isFiat, isMaxSend, hasPrice, lightningUnit])

  // What was typed may be wrong, or right, by what is known now.
  const { resolved } = to
  useEffect(() => {
    if (form.getValues('amount')) void form.trigger('amount')
  }, [form, tokenDetails, vaultSettings, isFiat, isMaxSend, lightningUnit, resolved])

  /** `isMax` holds until anything else is typed or chosen. */
  const setAmount = (amount: string, { isMax = false, isPriced = false } = {}) => {
    form.setValue('amount', amount, { shouldDirty: true, shouldValidate: true })
    setIsMaxSend(isMax)
    isPricedRef.current = isPriced
  }
  /** The same amount, typed in another way. */
  const setTyping = ({ amount, ...typing }: { amount: string; isFiat: boolean; unit?: ELightningUnit }) => {
    form.setValue('amount', amount)
    isPricedRef.current ||= isFiat
    setIsFiat(typing.isFiat)
    if (typing.unit) setUnit(typing.unit)
  }
  const setOrigin = (origin: Origin) => {
    form.setValue('accountId', origin.accountId)
    form.setValue('networkId', origin.networkId)
    form.resetField('amount', { defaultValue: '' })
    setToken(origin.token)
    setIsFiat(false)
    setIsMaxSend(false)
  }
  /** The same token from another account. All of one balance isn't all of the other's. */
  const setSender = (sender: string) => {
    form.setValue('accountId', sender)
    setIsMaxSend(false)
  }
  return {
    form,
    values,
    token,
    details,
    hasFailed,
    reload,
    vaultSettings,
    recipientAmount,
    account,
    network,
    terms,
    hasPrice,
    isMaxSend,
    inputMethodRef,
    isPricedRef,
    setAmount,
    forgetFilledIn: () => {
      setIsMaxSend(false)
      isPricedRef.current = false
    },
    setTyping,
    setOrigin,
    setSender,
  }
}

export type SendForm = ReturnType<typeof useSendForm>
