import { Stack, XStack, type ColorToken } from '@components/index'

const Segment = ({ share, bg }: { share: number; bg: ColorToken }) =>
  share > 0 ? (
    <Stack height="$1" borderRadius="$full" bg={bg} flexBasis={0} style={{ flexGrow: share }} />
  ) : null

/** How much of what was traded was bought, beside what was sold. */
export const BuySellRatioBar = ({
  buyPercentage,
  isLoading,
}: {
  buyPercentage: number
  isLoading: boolean
}) =>
  isLoading ? (
    <Stack height="$1" borderRadius="$full" bg="$neutral5" />
  ) : (
    <XStack gap="$0.5">
      <Segment share={buyPercentage} bg="$success10" />
      <Segment share={100 - buyPercentage} bg="$critical10" />
    </XStack>
  )
