import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { useNetInfo } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { AddressInputValue } from './AddressInputValue'
import { buildAddressInputValue } from './buildAddressInputValue'

type Recipient = {
  /** An address or a name. */
  raw: string
  networkId: string
  /** The sender. */
  accountId?: string
  /** The entry of the address book that is being changed. */
  entryId?: string
  /** Recipients can be chosen, so the name of one leads there. */
  checkNames?: boolean
}

/** Asked for by the user: another try, or another one of the addresses behind a name. */
type Request = Pick<Recipient, 'raw' | 'networkId'> & { candidate?: string; candidates?: string[] }

/** So long the user may go on typing. */
const typingMs = 250

async function askAbout({
  raw,
  networkId,
  accountId,
  entryId,
  checkNames,
  request,
}: Recipient & { request?: Request }): Promise<AddressQueryResult> {
  const address = request?.candidate ?? raw
  try {
    const result = await backgroundApiProxy.serviceAccountProfile.queryAddress({
      networkId,
      accountId,
      address,
      enableNameSolve: true,
      enableAddressBook: true,
      enableWalletName: true,
      checkNames,
      checkSendToSelf: true,
      checkOtherChains: true,
      entryId,
      checkInteractionStatus: true,
      checkAddressContract: true,
    })
    if (!request?.candidate) return result
    return { ...result, input: raw, resolveAddress: address, resolveOptions: request.candidates }
  } catch (localError) {
    defaultLogger.addressInput.validation.failWithUnknownError({ networkId, address, localError })
    return { input: raw, validStatus: 'unknown' }
  }
}

/**
 * Finds out what stands behind a text, and tells the form. As soon as text, sender or network are others, what was
 * found before is void, and what is still on its way comes to nothing.
 */
export function useAddressCheck({
  raw,
  networkId,
  accountId,
  entryId,
  checkNames,
  refusalId,
  onChange,
}: Recipient & {
  /** Says that only allowed recipients are accepted. */
  refusalId?: ETranslations
  onChange?: (value: AddressInputValue) => void
}) {
  const tell = useEffectEvent((value: AddressInputValue) => onChange?.(value))
  const [lastRequest, setRequest] = useState<Request>()
  const request = lastRequest?.raw === raw && lastRequest.networkId === networkId ? lastRequest : undefined
  const question = useMemo(
    () => ({ raw, networkId, accountId, entryId, checkNames, refusalId, request }),
    [raw, networkId, accountId, entryId, checkNames, refusalId, request],
  )
  const [answer, setAnswer] = useState<{ question: object; result: AddressQueryResult }>()

  // Before anything can be pressed.
  useLayoutEffect(() => {
    if (!question.raw.trim()) return undefined
    tell({ raw: question.raw, pending: true })
    let isCurrent = true
    const check = async () => {
      const result = await askAbout(question)
      if (!isCurrent) return
      setAnswer({ question, result })
      tell(buildAddressInputValue({ raw: question.raw, refusalId: question.refusalId, result }))
    }
    const timer = setTimeout(() => void check(), typingMs)
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [question])

  // Whom the user has saved or allowed meanwhile is another one.
  useAppEvent(EAppEventBusNames.AddressBookUpdate, () => setRequest({ raw, networkId, ...request }))

  const result = answer?.question === question ? answer.result : undefined
  const refresh = () => setRequest({ raw, networkId })
  const { isInternetReachable } = useNetInfo()
  const goOn = useEffectEvent(() => {
    if (result?.validStatus === 'unknown') refresh()
  })
  // At the end of the time without a connection.
  useEffect(() => (isInternetReachable ? undefined : () => goOn()), [isInternetReachable])
  return {
    result,
    isLoading: Boolean(raw.trim()) && !result,
    refresh,
    setResolveAddress: (candidate: string) =>
      setRequest({ raw, networkId, candidate, candidates: result?.resolveOptions }),
  }
}
