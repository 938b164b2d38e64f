import { Button, Page, YStack, type ButtonProps } from '@components/index'

/** At the foot of a page, and in a dialog beneath the form. */
export function SubmitButton({ isOnPage, ...props }: ButtonProps & { isOnPage: boolean }) {
  const button = <Button variant="primary" size="large" {...props} />
  if (!isOnPage) return button
  return (
    <Page.Footer>
      <YStack px="$5" pt="$3" pb="$5" bg="$bgApp">
        {button}
      </YStack>
    </Page.Footer>
  )
}
