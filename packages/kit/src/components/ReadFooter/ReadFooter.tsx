import type { ComponentProps } from 'react'
import { Page } from '@components/index'
import { useReadOnButton } from './useReadOnButton'

/** Confirms only once all that warns in its page has been in sight. Until then the button shows the rest. */
export function ReadFooter(footer: ComponentProps<typeof Page.FooterActions>) {
  const button = useReadOnButton(footer)
  return (
    <Page.Footer>
      <Page.FooterActions {...footer} {...button} />
    </Page.Footer>
  )
}
