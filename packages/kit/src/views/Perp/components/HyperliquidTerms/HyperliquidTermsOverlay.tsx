/*
 * Lays the terms over a page when no acceptance is stored. Gaining focus starts a short wait, then
 * the stored answer is read, and a missing acceptance sets `isShown`. That flag makes the children
 * inert, mounts the dialog and moves the focus into it. Accepting stores the answer and clears the
 * flag.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react'
import type { View } from 'react-native'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Stack } from '@components/index'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { HyperliquidTermsContent } from './HyperliquidTermsContent'

const { perp } = backgroundApiProxy.simpleDb

/** The page comes first. */
const SHOW_DELAY_MS = 600

/** Covers its page until the terms are accepted. The way to the other tabs stays open. */
export function HyperliquidTermsOverlay({ children }: { children: ReactNode }) {
  const { formatMessage } = useIntl()
  const [isShown, setIsShown] = useState(false)
  const isFocused = useRouteIsFocused()
  const page = useRef<View>(null)
  const dialog = useRef<View>(null)
  useEffect(() => {
    // Without focus nothing is asked. Each time the page gains it, the wait and the question run
    // anew.
    if (!isFocused) return
    const ask = async () => {
      await wait(SHOW_DELAY_MS)
      if (!(await perp.getHyperliquidTermsAccepted())) setIsShown(true)
    }
    void ask()
  }, [isFocused])

  useEffect(() => {
    if (!isShown) return undefined
    // Kept in a variable because the cleanup runs later, when the ref may have changed. By then
    // the page is no longer inert and can take the focus back.
    const covered = page.current
    dialog.current?.focus()
    return () => covered?.focus()
  }, [isShown])

  const accept = async () => {
    // Stored first: if the write fails, the next line is not reached and the terms stay up.
    await perp.setHyperliquidTermsAccepted(true)
    setIsShown(false)
  }
  return (
    <Stack flex={1}>
      <Stack ref={page} role="group" flex={1} inert={isShown} tabIndex={-1} outlineStyle="none">
        {children}
      </Stack>
      {isShown && (
        <Stack position="absolute" inset={0} bg="$overlay" overflow="auto" p="$4">
          <Stack
            ref={dialog}
            role="dialog"
            tabIndex={-1}
            outlineStyle="none"
            aria-label={formatMessage({ id: ETranslations.perp_terms_title })}
            m="auto"
            width={320}
            maxWidth="100%"
            p="$5"
            bg="$bg"
            borderRadius="$4"
            $gtMd={{ width: 460 }}
          >
            <HyperliquidTermsContent onConfirm={accept} />
          </Stack>
        </Stack>
      )}
    </Stack>
  )
}
