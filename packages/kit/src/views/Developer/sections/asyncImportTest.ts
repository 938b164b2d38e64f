/**
 * Shows an alert, so that running the loaded module is visible.
 */
export const test = () => window.alert('asyncImportTest')
