/*
 * Draws a provider's picture at a small default size and, when `lock` is set, lets a padlock stick
 * out over its lower right corner. The caller's settings are spread after the defaults, so a
 * larger `size` or another `borderRadius` wins over those given here.
 */
import { useIntl } from 'react-intl'
import { Icon, Image, Stack, Tooltip, type ImageProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The picture and its fallback are left out on purpose: the settings are spread last and would
 * replace them.
 */
type SwapProviderIconProps = Omit<ImageProps, 'src' | 'source' | 'fallback' | 'children'> & {
  providerLogo?: string
  lock?: boolean
}

function Lock() {
  // One text serves both as the tooltip and as the label that a screen reader tells.
  const hint = useIntl().formatMessage({ id: ETranslations.provider_approval_require })
  return (
    <Stack position="absolute" right={-5} bottom={-5}>
      <Tooltip
        placement="bottom"
        renderContent={hint}
        renderTrigger={
          <Stack role="img" aria-label={hint} p="$0.5" borderRadius="$full" bg="$bgApp">
            <Icon name="LockOutline" size="$3" color="$iconSubdued" />
          </Stack>
        }
      />
    </Stack>
  )
}

/** A provider's logo, with a lock where it needs an approval first. */
export function SwapProviderIcon({ providerLogo, lock = false, ...settings }: SwapProviderIconProps) {
  return (
    <Stack flexShrink={0}>
      <Image
        src={providerLogo}
        size="$5"
        borderRadius="$1"
        fallback={
          <Image.Fallback bg="$bgStrong">
            <Icon name="Image2MountainsSolid" size="60%" color="$iconSubdued" />
          </Image.Fallback>
        }
        {...settings}
      />
      {lock && <Lock />}
    </Stack>
  )
}
