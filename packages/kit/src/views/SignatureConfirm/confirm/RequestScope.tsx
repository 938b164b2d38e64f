import { useEffect, useState, type ReactNode } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ProviderJotaiContextSignatureConfirm } from '@kit/states/jotai/contexts/signatureConfirm'

type RequestScopeProps = { request: object; children: ReactNode }

const closedRequests = new WeakSet<object>()

/** The browser's way forward brings closed pages back. What was paid or refused on one must not be asked again. */
function AskedOnce({ request, children }: RequestScopeProps) {
  const navigation = useAppNavigation()
  const [isOver] = useState(() => closedRequests.has(request))
  useEffect(() => {
    if (isOver) navigation.pop()
    return () => void closedRequests.add(request)
  }, [isOver, navigation, request])
  return !isOver && children
}

/**
 * Gives each request a page and a store of its own. While the user reads one, another may open over it or take its
 * place, and must not change what is signed.
 */
export function RequestScope({ request, children }: RequestScopeProps) {
  const [latest, setLatest] = useState({ request, number: 0 })
  if (latest.request !== request) setLatest({ request, number: latest.number + 1 })
  return (
    <ProviderJotaiContextSignatureConfirm key={latest.number}>
      {latest.request === request && <AskedOnce request={request}>{children}</AskedOnce>}
    </ProviderJotaiContextSignatureConfirm>
  )
}
