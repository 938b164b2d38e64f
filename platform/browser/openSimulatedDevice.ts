import { simulatedDevicePath } from '../ports/hostProtocol'

let opened: Window | null = null

/** The window beside the wallet in which simulated devices and cards lie. The side that is named is in front. */
export const openSimulatedDevice = (side: '#bluetooth' | '#air-gap' | '#cards' = '#bluetooth'): void => {
  // Without a press of the user the browser refuses, and complains of it.
  if (!navigator.userActivation?.isActive) return
  // Opened once more, the window would begin anew.
  if (opened && !opened.closed) {
    opened.location.hash = side
    opened.focus()
    return
  }
  opened = window.open(simulatedDevicePath + side, 'SimulatedDevice', 'popup,width=420,height=840')
}
