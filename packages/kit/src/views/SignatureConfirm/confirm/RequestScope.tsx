import { useState, type ReactNode } from 'react'
import { OpenedOnce } from '@kit/components/OpenedOnce/OpenedOnce'
import { ProviderJotaiContextSignatureConfirm } from '@kit/states/jotai/contexts/signatureConfirm'

type RequestScopeProps = { request: object; children: ReactNode }

/**
 * Gives each request a page and a store of its own. While the user reads one, another may open over it or take its
 * place, and must not change what is signed.
 */
export function RequestScope({ request, children }: RequestScopeProps) {
  const [latest, setLatest] = useState({ request, number: 0 })
  if (latest.request !== request) setLatest({ request, number: latest.number + 1 })
  return (
    <ProviderJotaiContextSignatureConfirm key={latest.number}>
      {latest.request === request && <OpenedOnce visit={request}>{children}</OpenedOnce>}
    </ProviderJotaiContextSignatureConfirm>
  )
}
