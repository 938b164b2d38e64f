/*
 * Folds its children into an accordion of one section, whose arrow follows the open state that the
 * trigger passes to its render function.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Accordion, Icon, SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** What most people never need, closed at first. */
export function AdvancedSettings({ children }: { children: ReactNode }) {
  const { formatMessage } = useIntl()
  // `collapsible` matters with type "single": it lets the open section be closed again by pressing
  // its own title. No default value is given, so nothing is open at the start.
  return (
    <Accordion type="single" collapsible>
      <Accordion.Item value="advanced">
        <Accordion.Trigger>
          {({ open }) => (
            <>
              <SizableText color="$textSubdued">
                {formatMessage({ id: ETranslations.global_advanced })}
              </SizableText>
              <Icon
                name={open ? 'ChevronTopSmallOutline' : 'ChevronDownSmallOutline'}
                size="$5"
                color="$iconSubdued"
              />
            </>
          )}
        </Accordion.Trigger>
        <Accordion.Content gap="$5" pt="$2" pb="$1">
          {children}
        </Accordion.Content>
      </Accordion.Item>
    </Accordion>
  )
}
