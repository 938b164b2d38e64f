/** The port that a page of the browser extension opens to the extension's background. */
export const EXT_UI_TO_BG_PORT_NAME = 'kelvra@EXT_PORT_UI_TO_BG'
