import type { ComponentProps } from 'react'
import { Page } from '@components/index'
import type { useSeen } from '@kit/hooks/useSeen'
import { useReadOnButton } from './useReadOnButton'

type ReadFooterProps = ComponentProps<typeof Page.FooterActions> & {
  /** Where what has to be read ends. */
  end: ReturnType<typeof useSeen>
}

/** Confirms only what has been in sight. Until then the button shows the rest. */
export function ReadFooter({ end, ...footer }: ReadFooterProps) {
  const button = useReadOnButton(end, footer)
  return (
    <Page.Footer>
      <Page.FooterActions {...footer} {...button} />
    </Page.Footer>
  )
}
