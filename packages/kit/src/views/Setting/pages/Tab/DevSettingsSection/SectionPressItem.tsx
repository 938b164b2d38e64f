import { useState } from 'react'
import { useClipboard, type IconName } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'
import { tryWithToast } from '@kit/utils/tryWithToast'

type SectionPressItemProps = Omit<ListItemProps, 'title' | 'icon' | 'onPress'> & {
  title: string
  icon?: IconName
  onPress?: () => unknown
  /** A press copies the title first. */
  copyable?: boolean
}

/** Something that developers do. The row shows that it goes on, and says why it failed. */
export function SectionPressItem({ title, onPress, copyable = false, ...props }: SectionPressItemProps) {
  const { copyText } = useClipboard()
  const [isBusy, setIsBusy] = useState(false)

  // What fails at once is left to whatever looks after such errors in the app.
  const run = () => {
    const work = onPress?.()
    if (!(work instanceof Promise)) return
    setIsBusy(true)
    void tryWithToast(() => work).then(() => setIsBusy(false))
  }
  const copyAndRun = () => {
    void copyText(title)
    setTimeout(run)
  }
  return (
    <ListItem
      role="button"
      drillIn
      title={title}
      titleProps={{ color: '$textCritical' }}
      isLoading={isBusy}
      disabled={isBusy}
      {...props}
      onPress={copyable ? copyAndRun : run}
    />
  )
}
