/** Of the browser extension's side panel; a phone has none. */
export const sidePanelState = { isOpen: false }
