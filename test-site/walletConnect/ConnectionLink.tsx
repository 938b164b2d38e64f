/*
 * Shows a link to carry over to the wallet by hand, and nothing while there is none.
 */
import { useState } from 'react'
import { useConnectionLink } from './useConnectionLink'

/** The way to a wallet that isn't in this window. */
export function ConnectionLink() {
  const link = useConnectionLink()
  // Holds the link itself and not a mere yes, so that the button offers to copy again once there
  // is a new link.
  const [copied, setCopied] = useState('')
  if (!link) return null
  // If the browser refuses, the button stays as it is, and the link can still be selected by hand.
  const copy = () =>
    navigator.clipboard.writeText(link).then(
      () => setCopied(link),
      () => undefined,
    )
  return (
    <>
      <p className="hint">
        Copy this link. Then open the wallet, choose <b>Browser</b>, and paste it into the search.
      </p>
      <label className="field">
        <span>Connection link</span>
        <textarea readOnly rows={3} value={link} onFocus={({ target }) => target.select()} />
      </label>
      <button type="button" className="main" onClick={() => void copy()}>
        {copied === link ? 'Copied' : 'Copy link'}
      </button>
    </>
  )
}
