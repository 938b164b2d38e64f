import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { useAppIsLockedAtom } from '@background/states/atoms'

/** React keeps what it drew last but one, too, and draws anew only what has changed. */
const traceless = ['', '0', '']

/**
 * For what takes a secret: behind the lock, the browser's tools would still show what was typed. The field is to take each
 * of the texts that it gets here. Unlike a shown secret it stays while another page, such as the scanner's, lies above.
 */
export function useForgetAtLock(write: (text: string) => void): void {
  const [isLocked] = useAppIsLockedAtom()
  const wasLocked = useRef(isLocked)
  const [texts, setTexts] = useState<readonly string[]>([])
  const writeNext = useEffectEvent(([text, ...others]: readonly string[]) => {
    if (text === undefined) return
    write(text)
    setTexts(others)
  })
  useLayoutEffect(() => {
    // The lock page's own field has nothing to forget.
    if (isLocked && !wasLocked.current) writeNext(traceless)
    wasLocked.current = isLocked
  }, [isLocked])
  // oxlint-disable-next-line react/set-state-in-effect -- each text has to be drawn before the next one
  useEffect(() => writeNext(texts), [texts])
}
