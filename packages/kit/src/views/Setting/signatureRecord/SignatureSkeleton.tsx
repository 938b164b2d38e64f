/*
 * Fills the place of the list with four card-high placeholders, marked busy for assistive
 * technology.
 */
import { Skeleton, YStack } from '@components/index'

const cards = [0, 1, 2, 3]

/** While nothing is known yet. */
export const SignatureSkeleton = () => (
  <YStack aria-busy px="$5" pt="$10" gap="$3">
    {cards.map((card) => (
      <Skeleton key={card} width="100%" height={104} borderRadius="$3" />
    ))}
  </YStack>
)
