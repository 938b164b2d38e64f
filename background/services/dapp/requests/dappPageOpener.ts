import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { EModalSendRoutes, EModalSignatureConfirmRoutes } from '@shared/routes'
import type { NestedRoute } from '@shared/routes/buildModalRouteParams'
import { appSingletons } from '@shared/singletons/appSingletons'
import { whenUnlocked } from './whenUnlocked'

/** Tests need none. */
export const dappPagePauses = {
  /** The page before it has to be gone. */
  beforeOpening: 800,
  /** Between two looks at what is open. */
  betweenLooks: 100,
}

const looks = 100

const getNavigation = () => appSingletons.$navigationRef?.current

/** Each opening has a text of its own. */
const checkIsShown = (query: string): boolean => {
  const params = getNavigation()?.getCurrentRoute?.()?.params
  return params !== undefined && 'query' in params && params.query === query
}

/** Where the user confirms a payment of their own. */
const confirmations: ReadonlySet<string> = new Set([
  EModalSignatureConfirmRoutes.TxConfirm,
  EModalSignatureConfirmRoutes.TxConfirmFromSwap,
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

/** Rejects if the page doesn't come: nobody could answer the request. */
export async function openDappPage({
  route: { screen, params },
  query,
  checkIsWaiting,
}: {
  route: NestedRoute
  query: string
  checkIsWaiting: () => boolean
}): Promise<void> {
  await waitForTurn(checkIsWaiting)
  if (!checkIsWaiting()) return
  const navigation = getNavigation()
  if (!navigation) throw new KelvraLocalError('The wallet has no pages yet')
  navigation.navigate(screen, params)
  for (let left = looks; left > 0; left -= 1) {
    if (checkIsShown(query) || !checkIsWaiting()) return
    await wait(dappPagePauses.betweenLooks)
  }
  throw new KelvraLocalError('The page for the request could not be opened')
}

export function closeDappPage({ query }: { query: string }): void {
  if (checkIsShown(query)) getNavigation()?.dispatch({ type: 'GO_BACK' })
}
