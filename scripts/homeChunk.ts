import type { Rolldown } from 'vite'

type Context = { getModuleInfo: (id: string) => { importedIds: readonly string[] } | null }

/** All that a module needs before it runs. */
function neededBy(id: string, context: Context, found = new Set<string>()) {
  if (found.has(id)) return found
  found.add(id)
  for (const next of context.getModuleInfo(id)?.importedIds ?? []) neededBy(next, context, found)
  return found
}

/** Pages share most of what the home tab draws. Left alone, each share becomes a file of its own: dozens at every start. */
export function homeChunk(root: string): Rolldown.OutputOptions['codeSplitting'] {
  let home: Set<string> | undefined
  return {
    groups: [
      {
        debugName: 'home',
        name(id, context) {
          if (!home) {
            const entry = neededBy(`${root}src/main.ts`, context)
            home = neededBy(`${root}src/features/home/HomePage.vue`, context)
            entry.forEach(needed => home?.delete(needed))
          }
          return home.has(id) ? 'home' : null
        },
      },
    ],
  }
}
