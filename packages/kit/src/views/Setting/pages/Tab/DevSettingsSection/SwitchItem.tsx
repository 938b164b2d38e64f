/*
 * Draws a small switch for a developer setting and leaves reading and writing to SectionFieldItem.
 */
import type { DevSettings } from '@background/states/atoms'
import { Switch } from '@components/index'
import { SectionFieldItem } from './SectionFieldItem'

type SwitchItemProps = {
  /**
   * Keys whose value isn't boolean become `never` and drop out of the union, so the compiler
   * refuses their names.
   */
  name: {
    [Name in keyof DevSettings]-?: DevSettings[Name] extends boolean | undefined ? Name : never
  }[keyof DevSettings]
  title: string
  subtitle?: string
}

/** A developer setting that is on or off. */
export const SwitchItem = ({ name, title, subtitle }: SwitchItemProps) => (
  <SectionFieldItem name={name} title={title} subtitle={subtitle}>
    <Switch size="small" />
  </SectionFieldItem>
)
