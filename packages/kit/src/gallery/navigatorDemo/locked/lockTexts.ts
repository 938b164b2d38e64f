/**
 * Holds the texts that the lock examples share, with code samples that are shown, not run.
 */
export const needsAllowance =
  '可以 Locked 的屏幕一定要在配置里写清楚 allowDisableClose: true，否则 disableClose 属性无效'

/**
 * Gives three lines of code, the option indented by 18 spaces and the closing bracket by 16.
 */
const setOptions = (option: string, value: boolean) =>
  `navigation.setOptions({\n${' '.repeat(18)}${option}: ${value},\n${' '.repeat(16)}});`

export const lockCode = `锁定: ${setOptions('disableClose', true)}`
export const unlockCode = `取消锁定: ${setOptions('disableClose', false)}`
export const popCode = `点击 Modal 背景时返回上一页: ${setOptions('shouldPopOnClickBackdrop', true)}`
export const leaveCode = `点击 Modal 背景时退出整个 Modal: ${setOptions('shouldPopOnClickBackdrop', false)}`
