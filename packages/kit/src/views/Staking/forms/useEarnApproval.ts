import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { useEarnActions, useEarnAtom } from '@kit/states/jotai/contexts/earn'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { readEarnPermit } from '@shared/earn/readEarnPermit'
import { EApproveType, type ECheckAmountActionType } from '@shared/enums/earn'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeEvmAddress } from '@shared/networks/writeEvmAddress'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnApproval } from '@shared/types/earn'
import type { EarnForm } from './useEarnForm'

/** What an order says of its approval. */
export type Approved = { approveType?: EApproveType; permitSignature?: string }

/** Contracts take it for all there is. */
const largestNumber = 2n ** 256n - 1n

/** What the provider has to be allowed before it can take a token. */
export function useEarnApproval({
  form: { product, account },
  approval,
  action,
  amount,
  withdrawAll = false,
}: {
  form: EarnForm
  approval?: EarnApproval
  action: ECheckAmountActionType
  amount: string
  withdrawAll?: boolean
}) {
  const { accountId, accountAddress } = account
  const { networkId, provider, symbol, vault } = product
  const { approveType, approveTarget: spender = '', token } = approval ?? {}
  const { address: tokenAddress = '' } = token?.info ?? {}
  const { navigationToTxConfirm, navigationToMessageConfirmAsync } = useSignatureConfirm({
    accountId,
    networkId,
  })
  const { isClosed } = useAppNavigation()
  const { formatMessage } = useIntl()
  const earn = useEarnActions()
  const [{ refreshTrigger }] = useEarnAtom()
  const [sent, setSent] = useState(0)
  // Approved here, and nothing was ordered with it yet.
  const isUnused = useRef(false)
  const tellLeft = useEffectEvent(() => {
    if (isUnused.current) Toast.message({ title: formatMessage({ id: ETranslations.send_sent_in_part }) })
  })
  useEffect(() => () => tellLeft(), [])

  const isPaid = approveType === EApproveType.Legacy
  const { result } = usePromiseResult(
    async () => {
      if (!isPaid) return undefined
      const query = { ...product, accountId, tokenAddress, spenderAddress: spender }
      return { ...(await backgroundApiProxy.serviceStaking.fetchApprovalState(query)), sent }
    },
    [isPaid, accountId, networkId, provider, symbol, vault, tokenAddress, spender, refreshTrigger, sent],
    { revalidateOnFocus: true, pollingInterval: getTimeDurationMs({ seconds: 5 }) },
  )

  const allowance = toDecimal(result?.allowance ?? approval?.allowance ?? '0')
  const isAllowed = !approval || allowance.gte(toDecimal(amount || '0'))
  const needsReset =
    earnHelpers.isUSDTonETHNetwork({ networkId, tokenAddress }) && allowance.gt(0) && !isAllowed

  const isLido = earnHelpers.getEarnProviderEnumKey(provider) === EEarnProviderEnum.Lido
  // Its message always names an amount.
  const allowsAll = withdrawAll && !isLido
  const permitKey = {
    accountId,
    networkId,
    tokenAddress,
    provider,
    vault: vault ?? spender,
    amount: allowsAll ? 'all' : amount,
  }

  const findToken = async () => {
    const query = { accountId, networkId, provider, symbol, action, tokenAddress, spender }
    const found = await backgroundApiProxy.serviceStaking.findAllowedToken(query)
    if (!found) throw new KelvraError({ key: ETranslations.earn_permit_differs })
    return found
  }

  /** Opens the confirmation of the payment that allows the amount, or that takes back what was allowed before. */
  const approve = async (): Promise<void> => {
    const tokenInfo = await findToken()
    await navigationToTxConfirm({
      approvesInfo: [
        {
          owner: accountAddress,
          spender,
          amount: needsReset ? '0' : amount,
          isMax: withdrawAll && !needsReset,
          tokenInfo,
        },
      ],
      isWanted: () => !isClosed(),
      onSuccess: () => {
        isUnused.current = !needsReset
        setSent((count) => count + 1)
      },
    })
  }

  /** Has the amount allowed by a signature. One that is still good is used again. */
  const sign = async (): Promise<string> => {
    const allowed = await findToken()
    const { serviceStaking } = backgroundApiProxy
    const { message: request } = isLido
      ? await serviceStaking.buildLidoEthPermitMessageData({ accountId, networkId, amount })
      : await serviceStaking.buildPermit2ApproveSignData({
          ...product,
          vault: vault ?? spender,
          accountAddress,
          amount,
          action,
          ...(allowsAll && { withdrawAll }),
        })
    const permit = readEarnPermit(request, {
      chainId: networkHelpers.getNetworkChainId({ networkId }),
      owner: accountAddress,
      token: tokenAddress,
      spender,
      value: allowsAll ? largestNumber : parseAmount({ amount, decimals: allowed.decimals }),
    })
    if (!permit) throw new KelvraError({ key: ETranslations.earn_permit_differs })
    const known = earn.current.getPermitCache(permitKey)
    // Another one was used meanwhile, and has voided it.
    if (known?.nonce === permit.nonce) return known.signature
    if (isClosed()) throw new KelvraError({ key: ETranslations.global_cancel })
    const signature = await navigationToMessageConfirmAsync({
      accountId,
      networkId,
      unsignedMessage: { type: EMessageTypesEth.TYPED_DATA_V4, message: permit.message },
      // Written by the app itself, of what the form knows.
      walletInternalSign: true,
      warnings: [
        formatMessage(
          { id: allowsAll ? ETranslations.earn_permit_allows_all : ETranslations.earn_permit_allows },
          { spender: writeEvmAddress(spender), amount: formatWholeAmount(amount), symbol: allowed.symbol },
        ),
      ],
    })
    const expiredAt = Math.min(permit.deadline * 1000, Date.now() + getTimeDurationMs({ day: 1 }))
    earn.current.updatePermitCache({ ...permitKey, signature, expiredAt, nonce: permit.nonce })
    return signature
  }

  // Until the journal has answered, another press would approve once more.
  const hasJustSent = result !== undefined && result.sent !== sent
  const isBySignature = approveType === EApproveType.Permit
  return {
    /** The order can be given: at most a signature is missing, which is asked for on the way. */
    isReady: isAllowed || isBySignature,
    isAllowed: isBySignature ? earn.current.getPermitCache(permitKey) !== undefined : isAllowed,
    /** Nobody knows yet whether an approval is on its way, or used up by a deposit that is. */
    isUnknown: isPaid && result === undefined,
    isWaiting: !isAllowed && (hasJustSent || Boolean(result?.isWaiting || result?.isBeingUsed)),
    isBeingUsed: result?.isBeingUsed,
    needsReset,
    approve,
    /** What goes along with the order. */
    obtain: async (): Promise<Approved> => {
      if (!approval) return {}
      if (isPaid) return { approveType }
      try {
        return { approveType: EApproveType.Permit, permitSignature: await sign() }
      } catch (error) {
        defaultLogger.staking.page.permitSignError({ error: getErrorText(error) })
        throw error
      }
    },
    /** The order was sent: its approval is used up. */
    forget: () => {
      isUnused.current = false
      earn.current.removePermitCache({ accountId, networkId, tokenAddress })
    },
  }
}
