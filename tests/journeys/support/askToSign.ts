/*
 * Opens the app's signing page from a test and waits for its outcome. Inside the page it searches
 * React's element tree for an EVM account and for a navigation object, then passes the promise's
 * own `resolve` and `reject` along as callbacks. A screen that has both must be mounted by then:
 * otherwise the search throws, which rejects the promise.
 */
import type { Page } from 'playwright-core'
import { EModalRoutes, EModalSignatureConfirmRoutes, ERootRoutes } from '@shared/routes'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

const signingPage = {
  root: ERootRoutes.Modal,
  modal: EModalRoutes.SignatureConfirmModal,
  page: EModalSignatureConfirmRoutes.MessageConfirm,
}

/** Opens the page on which a message is signed, as a site would. Gives the signature. */
export const askToSign = (page: Page, unsignedMessage: UnsignedMessage): Promise<string> =>
  page.evaluate(
    ([message, routes]) =>
      new Promise<string>((resolve, reject) => {
        type Props = {
          accountId?: string
          networkId?: string
          navigation?: { navigate?: (route: string, params: object) => void }
        }
        type Element = { memoizedProps: Props | null; child: Element | null; sibling: Element | null }
        type Container = { stateNode: { current: Element } }
        // Nothing in the app leads there, so its elements are asked for the way and for the account.
        const findProps = (isWanted: (props: Props) => unknown): Props => {
          // React hangs its tree on the root node under a key with a random ending, so only the
          // beginning is compared. `current` is the tree now on screen. Without a root the list
          // stays empty and the search ends in the error.
          const left: (Element | null | undefined)[] = Object.entries<Container>(
            Object(document.getElementById('root')),
          ).flatMap(([name, { stateNode }]) => (name.startsWith('__reactContainer') ? stateNode.current : []))
          while (left.length > 0) {
            const element = left.pop()
            if (!element) continue
            if (element.memoizedProps && isWanted(element.memoizedProps)) return element.memoizedProps
            // The last one in is the first one out, so the child is looked at before the sibling:
            // depth first, from the top down.
            left.push(element.sibling, element.child)
          }
          throw new Error('Not on this page')
        }
        const { accountId, networkId } = findProps(
          (props) => props.accountId && props.networkId?.startsWith('evm--'),
        )
        // Functions can't be sent into a page by `evaluate`, but these two are born there and can
        // go into the route's params as they are.
        const params = { accountId, networkId, unsignedMessage: message, onSuccess: resolve, onFail: reject }
        findProps(({ navigation }) => navigation?.navigate).navigation?.navigate?.(routes.root, {
          screen: routes.modal,
          params: { screen: routes.page, params },
        })
      }),
    [unsignedMessage, signingPage] as const,
  )
