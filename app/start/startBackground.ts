/** Builds the background with all its services, and the screens' door to it. */
import '@background/api/backgroundApiProxy'
