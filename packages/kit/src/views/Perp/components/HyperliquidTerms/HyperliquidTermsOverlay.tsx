import { useEffect, useState, type ReactNode } from 'react'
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
  useEffect(() => {
    if (!isFocused) return
    const ask = async () => {
      await wait(SHOW_DELAY_MS)
      if (!(await perp.getHyperliquidTermsAccepted())) setIsShown(true)
    }
    void ask()
  }, [isFocused])

  const accept = async () => {
    await perp.setHyperliquidTermsAccepted(true)
    setIsShown(false)
  }
  return (
    <Stack flex={1}>
      <Stack flex={1} inert={isShown}>
        {children}
      </Stack>
      {isShown && (
        <Stack position="absolute" inset={0} bg="$overlay" overflow="auto" p="$4">
          <Stack
            role="dialog"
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
