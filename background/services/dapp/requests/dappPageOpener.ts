import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { wait } from '@shared/helpers/timingHelpers'
import { EModalSendRoutes, EModalSignatureConfirmRoutes } from '@shared/routes'
import type { NestedRoute } from '@shared/routes/buildModalRouteParams'
import { appSingletons } from '@shared/singletons/appSingletons'
import { whenUnlocked } from '../../password/whenUnlocked'

/** Tests need none. */
export const dappPagePauses = {
  /** The page before it has to be gone. */
  beforeOpening: 800,
  /** Between two looks at what is open. */
  betweenLooks: 100,
}

const looks = 100

/** The user has gone to another site before the page came: there it would pass for that one's. */
export class SiteIsHidden extends Error {}

const getNavigation = () => appSingletons.$navigationRef?.current

/** Each opening has a text of its own. */
const checkIsShown = (query: string): boolean => {
  const params = getNavigation()?.getCurrentRoute?.()?.params
  return params !== undefined && 'query' in params && params.query === query
}

const readRoutes = (state: unknown): Record<string, unknown>[] => {
  const { routes } = readFields(state)
  return Array.isArray(routes) ? routes.map(readFields) : []
}

/** Also beneath other pages. */
const checkIsOpen = (query: string, state: unknown): boolean =>
  readRoutes(state).some(
    (route) => readFields(route.params).query === query || checkIsOpen(query, route.state),
  )

/** Until the pages that lead to it are drawn, the way to a page lies in what the first of them was opened with. */
const checkIsComing = (query: string, state: unknown): boolean => {
  const leadsTo = (given: unknown): boolean => {
    const { query: own, params } = readFields(given)
    return own === query || (params !== undefined && leadsTo(params))
  }
  return readRoutes(state).some(({ params }) => leadsTo(params))
}

/** Where the user confirms a payment or an order of their own. */
const confirmations: ReadonlySet<string> = new Set([
  EModalSignatureConfirmRoutes.TxConfirm,
  EModalSignatureConfirmRoutes.TxConfirmFromSwap,
  EModalSignatureConfirmRoutes.TxReplace,
  EModalSignatureConfirmRoutes.MessageConfirm,
  EModalSendRoutes.SendConfirm,
  EModalSendRoutes.SendConfirmFromSwap,
])

const checkIsConfirming = (): boolean => confirmations.has(getNavigation()?.getCurrentRoute?.()?.name ?? '')

/** A site's payment that came over the user's own one would be confirmed in its place: both pages look the same. */
async function waitForTurn(checkIsWaiting: () => boolean): Promise<void> {
  while (checkIsWaiting()) {
    await whenUnlocked()
    await wait(dappPagePauses.beforeOpening)
    if (!checkIsConfirming()) return
    while (checkIsWaiting() && checkIsConfirming()) await wait(dappPagePauses.betweenLooks)
  }
}

/** Ends once the page is closed, or rejects if it doesn't come: nobody can answer the request any more. */
export async function openDappPage({
  route: { screen, params },
  query,
  checkIsWaiting,
  checkIsAsking,
  checkIsSeen,
}: {
  route: NestedRoute
  query: string
  checkIsWaiting: () => boolean
  /** Also while its payment is on its way. */
  checkIsAsking: () => boolean
  checkIsSeen?: () => boolean
}): Promise<void> {
  await waitForTurn(checkIsWaiting)
  if (!checkIsWaiting()) return
  if (checkIsSeen?.() === false) throw new SiteIsHidden()
  const { $navigationRef: pages } = appSingletons
  if (!pages?.current) throw new KelvraLocalError('The wallet has no pages yet')
  pages.current.navigate(screen, params)
  const readState = () => pages.current?.getRootState?.()
  let isComing = false
  for (let left = looks; !checkIsOpen(query, readState()); left -= 1) {
    const wasComing = isComing
    isComing = checkIsComing(query, readState())
    if (!checkIsWaiting() || (wasComing && !isComing)) return
    if (left === 0) throw new KelvraLocalError('The page for the request could not be opened')
    await wait(dappPagePauses.betweenLooks)
  }
  while (checkIsAsking() && checkIsOpen(query, readState())) await wait(dappPagePauses.betweenLooks)
  // What the page itself has answered comes first.
  await wait(dappPagePauses.betweenLooks)
}

export function closeDappPage({ query }: { query: string }): void {
  if (checkIsShown(query)) getNavigation()?.dispatch({ type: 'GO_BACK' })
}
