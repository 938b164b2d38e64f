import { useEffect, type ComponentType, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { useDappQuery, type DappQuery } from './useDappQuery'

/** What a page was opened with by the dapp service, which alone can open it. */
export type DappPageRequest<Asked extends object = object> = Asked & { $sourceInfo: DappSourceInfo }

const isRequest = <Asked extends object>(query: DappQuery<Asked>): query is DappPageRequest<Asked> =>
  query.$sourceInfo !== undefined

/** Closes the page as soon as nobody waits for its answer any more. */
function AwaitedRequest({ id, children }: { id: number | undefined; children: ReactNode }) {
  const navigation = useAppNavigation()
  const { result: isAwaited } = usePromiseResult(
    async () => id !== undefined && backgroundApiProxy.serviceDApp.checkIsAsking(id),
    [id],
    { revalidateOnFocus: true },
  )
  // Else "Submitted" of the last request covers what this one asks, and seems to be about it.
  useEffect(() => Toast.makeRoom(), [])
  useEffect(() => {
    if (isAwaited === false) navigation.pop()
  }, [isAwaited, navigation])
  return isAwaited && children
}

/** For pages that answer sites. Navigation puts the next request into the page that is open: each gets one of its own. */
export const withDappRequest = <Asked extends object = object>(
  RequestPage: ComponentType<{ request: DappPageRequest<Asked> }>,
): ComponentType =>
  function DappRequestPage() {
    const request = useDappQuery<Asked>()
    const id = request.$sourceInfo?.id
    return (
      <AwaitedRequest key={id} id={id}>
        {isRequest(request) && <RequestPage request={request} />}
      </AwaitedRequest>
    )
  }
