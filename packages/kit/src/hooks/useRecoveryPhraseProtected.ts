import { useEffect } from 'react'
import { platform } from '@platform/index'

/** For every page that shows or takes a secret: guards it against being captured while it is open. */
export function useRecoveryPhraseProtected(): void {
  useEffect(() => platform.screenCapture.prevent(), [])
}
