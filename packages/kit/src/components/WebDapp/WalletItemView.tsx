import {
  Icon,
  Image,
  listItemPressStyle,
  SizableText,
  Spinner,
  Stack,
  XStack,
  YStack,
  type StackProps,
} from '@components/index'

export type WalletItemViewProps = Pick<StackProps, 'onPress'> & {
  logo?: string
  name?: string
  loading?: boolean
  /** The chains that it is for. */
  networkType?: string
}

/** A wallet elsewhere, as a tile. */
export const WalletItemView = ({
  logo,
  name = 'unknown',
  loading = false,
  networkType,
  onPress,
}: WalletItemViewProps) => (
  <XStack width="50%" p="$1.5" $gtMd={{ width: '25%' }} $xs={{ width: '100%' }}>
    <YStack
      role="button"
      flex={1}
      minHeight={70}
      gap="$3"
      p="$4"
      borderRadius="$4"
      {...listItemPressStyle}
      bg="$bgStrong"
      aria-busy={loading}
      disabled={loading}
      onPress={onPress}
    >
      <Stack width="$9" height="$9" alignItems="center" justifyContent="center">
        {loading ? (
          <Spinner size="small" />
        ) : (
          <Image
            src={logo}
            size="$9"
            borderRadius="$2"
            fallback={
              <Image.Fallback alignItems="center" justifyContent="center" bg="$bgApp">
                <Icon name="WalletOutline" size="$5" color="$iconSubdued" />
              </Image.Fallback>
            }
          />
        )}
      </Stack>
      <YStack>
        <SizableText size="$bodyMdMedium" userSelect="none">
          {name}
        </SizableText>
        {networkType && (
          <SizableText size="$bodySm" color="$textSubdued" userSelect="none">
            {networkType}
          </SizableText>
        )}
      </YStack>
    </YStack>
  </XStack>
)
