/*
 * Offers the popover with its info icon variant as Popover.Tooltip.
 */
import { withStaticProperties } from '../utils/withStaticProperties'
import { BasicPopover } from './BasicPopover'
import { PopoverTooltip } from './PopoverTooltip'

export const Popover = withStaticProperties(BasicPopover, { Tooltip: PopoverTooltip })
