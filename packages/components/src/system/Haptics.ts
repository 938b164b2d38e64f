/*
 * Passes requests for vibrations on to the platform's haptics, so that components name a style or
 * a type and don't deal with the platform themselves.
 */
import { platform } from '@platform/index'

export enum ImpactFeedbackStyle {
  Light = 'light',
  Medium = 'medium',
  Heavy = 'heavy',
}

export enum NotificationFeedbackType {
  Success = 'success',
  Warning = 'warning',
  Error = 'error',
}

/** Short vibrations, on devices that have them. */
export const Haptics = {
  impact: (style: ImpactFeedbackStyle) => platform.haptics.impact(style),
  selection: () => platform.haptics.selection(),
  notification: (type: NotificationFeedbackType) => platform.haptics.notification(type),
}
