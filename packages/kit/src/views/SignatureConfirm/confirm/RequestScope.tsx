import { useState, type ReactNode } from 'react'
import { ProviderJotaiContextSignatureConfirm } from '@kit/states/jotai/contexts/signatureConfirm'

/**
 * Gives each request a page and a store of its own. While the user reads one, another may open over it or take its
 * place, and must not change what is signed.
 */
export function RequestScope({ request, children }: { request: object; children: ReactNode }) {
  const [latest, setLatest] = useState({ request, number: 0 })
  if (latest.request !== request) setLatest({ request, number: latest.number + 1 })
  return (
    <ProviderJotaiContextSignatureConfirm key={latest.number}>
      {latest.request === request && children}
    </ProviderJotaiContextSignatureConfirm>
  )
}
