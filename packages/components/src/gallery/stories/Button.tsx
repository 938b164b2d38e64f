/*
 * Lays out Button and IconButton in their sizes, variants and states, so that a change of style
 * can be judged at one look. Two constant lists drive the grids, and single buttons after them
 * cover icons, loading and disabled. Nothing here has a press handler or state.
 */
import { Button } from '../../button/Button'
import { IconButton } from '../../button/IconButton'
import { XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * The const assertion keeps the literal types, so each entry fits the variant prop; a plain array
 * would widen them to string. A name added here shows up in both the Button grid and the
 * IconButton row.
 */
const variants = ['primary', 'secondary', 'tertiary', 'destructive'] as const
/**
 * One row for each size, in this order.
 */
const sizes = ['small', 'medium', 'large'] as const

/**
 * The outer map runs over sizes and the inner one over variants, giving 3 × 4 = 12 buttons. Keys
 * need to be unique only among siblings, so the variant alone will do within a row.
 */
function Demo() {
  return (
    <YStack gap="$5">
      {sizes.map((size) => (
        <XStack key={size} gap="$2.5" flexWrap="wrap" alignItems="center">
          {variants.map((variant) => (
            <Button key={variant} size={size} variant={variant}>
              {variant === 'destructive' ? 'Remove' : 'Continue'}
            </Button>
          ))}
        </XStack>
      ))}
      <XStack gap="$2.5" flexWrap="wrap" alignItems="center">
        <Button variant="primary" icon="SendOutline">
          Send
        </Button>
        <Button iconAfter="ChevronDownSmallOutline">All networks</Button>
        <Button variant="primary" loading>
          Continue
        </Button>
        <Button variant="primary" disabled>
          Continue
        </Button>
        <Button disabled>Continue</Button>
      </XStack>
      <XStack gap="$3" flexWrap="wrap" alignItems="center">
        {variants.map((variant) => (
          <IconButton key={variant} icon="ScanOutline" title="Scan a code" variant={variant} />
        ))}
        <IconButton icon="SettingsOutline" title="Settings" size="small" variant="tertiary" />
        <IconButton icon="SettingsOutline" title="Settings" size="large" loading />
        <IconButton icon="SettingsOutline" title="Settings" disabled />
      </XStack>
      <Button size="large" variant="primary">
        Create a wallet
      </Button>
    </YStack>
  )
}

const ButtonStory = () => (
  <Layout
    componentName="Button"
    getFilePath={() => 'packages/components/src/gallery/stories/Button.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default ButtonStory
