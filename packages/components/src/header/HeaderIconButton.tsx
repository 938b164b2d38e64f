import { IconButton, type IconButtonProps } from '../button/IconButton'

/** Takes only its icon's room in the row; the area that takes presses reaches further. */
export const HeaderIconButton = (props: IconButtonProps) => (
  <IconButton variant="tertiary" iconColor="$icon" m="$-2" {...props} />
)
