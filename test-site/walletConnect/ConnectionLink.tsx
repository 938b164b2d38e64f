import { useState } from 'react'
import { useConnectionLink } from './useConnectionLink'

/** The way to a wallet that isn't in this window. */
export function ConnectionLink() {
  const link = useConnectionLink()
  const [copied, setCopied] = useState('')
  if (!link) return null
  const copy = () =>
    navigator.clipboard.writeText(link).then(
      () => setCopied(link),
      () => undefined,
    )
  return (
    <div className="link">
      <p className="hint">
        Copy this link. Then open the wallet, choose <b>Browser</b>, and paste it into the search.
      </p>
      <input readOnly aria-label="Connection link" value={link} onFocus={(event) => event.target.select()} />
      <button type="button" className="main" onClick={() => void copy()}>
        {copied === link ? 'Copied' : 'Copy link'}
      </button>
    </div>
  )
}
