import { Button, Page, XStack } from '@components/index'
import type { SubscriptionAction } from './SubscriptionSection'

/** The product's buttons, where a thumb reaches them. */
export const ProductFooter = ({ actions }: { actions: readonly SubscriptionAction[] }) =>
  actions.length > 0 && (
    <Page.Footer>
      <XStack flexWrap="wrap" gap="$2.5" px="$5" pt="$3" pb="$5" bg="$bgApp">
        {actions.toReversed().map(({ text, buttonProps }) => (
          <Button
            key={text}
            size="large"
            flex={1}
            flexBasis={0}
            minWidth="min-content"
            px="$3"
            {...buttonProps}
          >
            {text}
          </Button>
        ))}
      </XStack>
    </Page.Footer>
  )
