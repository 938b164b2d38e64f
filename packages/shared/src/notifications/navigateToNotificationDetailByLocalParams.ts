/*
 * Turns a page payload with placeholders into a navigation. It first looks up the account for the
 * network that the payload names, if any, then fills in the texts of the innermost parameters, and
 * finally pushes the screen or, for the main one, steps back and navigates.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { wait } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'
import { appSingletons } from '@shared/singletons/appSingletons'

export type NotificationPagePayload = { screen: string; params?: Record<string, unknown> }

/** What a payload can't know of this device, such as the account's id. */
type LocalParams = Record<string, string | undefined>

type GetEarnAccount = (query: {
  accountId: string
  networkId: string
  indexedAccountId: string
}) => Promise<{ accountId?: string; account?: { indexedAccountId?: string } } | null>

/** Until the page that was closed is gone. */
const PAUSE_AFTER_BACK_MS = 350

/**
 * Returns the nested object itself, not a copy, so writing to it changes the whole parameter tree.
 */
const findInnermost = (params: Record<string, unknown>): Record<string, unknown> =>
  isPlainObject(params.params) ? findInnermost(params.params) : params

/**
 * A name without a value, or with an empty one, keeps its placeholder in the text.
 */
const fillIn = (text: string, localParams: LocalParams) =>
  text.replaceAll(/\{local_(\w+)\}/g, (placeholder, name: string) => localParams[name] || placeholder)

/** Opens the page that a message names, with "{local_accountId}" and the like filled in. */
export async function navigateToNotificationDetailByLocalParams({
  payload,
  localParams: given,
  getEarnAccount,
}: {
  payload: NotificationPagePayload
  localParams: LocalParams
  getEarnAccount: GetEarnAccount
}): Promise<void> {
  // Texts are overwritten in place below, so the clone keeps the caller's payload unchanged.
  const { screen, params = {} } = structuredClone(payload)
  const localParams = { ...given }
  const innermost = findInnermost(params)
  const { networkId } = innermost
  if (typeof networkId === 'string') {
    const { accountId = '', indexedAccountId = '' } = localParams
    const found = await getEarnAccount({ accountId, networkId, indexedAccountId })
    // This must come before the filling, which then uses the account found; where none is found,
    // the given id stays.
    localParams.accountId = found?.accountId || localParams.accountId
    localParams.indexedAccountId = found?.account?.indexedAccountId || localParams.indexedAccountId
  }
  for (const [name, value] of Object.entries(innermost)) {
    if (typeof value === 'string') innermost[name] = fillIn(value, localParams)
  }

  const navigation = appSingletons.$navigationRef?.current
  if (!navigation) return
  if (screen !== ERootRoutes.Main) {
    navigation.dispatch({ type: 'PUSH', payload: { name: screen, params } })
    return
  }
  if (navigation.canGoBack()) {
    navigation.dispatch({ type: 'GO_BACK' })
    await wait(PAUSE_AFTER_BACK_MS)
  }
  navigation.navigate(screen, params)
}
