import { createContext } from 'react'

/** Whether a tab's pages stand still while another tab is shown. A change that all must follow turns it off meanwhile. */
export const TabFreezeOnBlurContext = createContext<{
  freezeOnBlur: boolean
  setFreezeOnBlur: (freezeOnBlur: boolean) => void
}>({ freezeOnBlur: true, setFreezeOnBlur: () => undefined })
