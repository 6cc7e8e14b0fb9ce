import { installPackages, stay } from './prepare.mjs'

installPackages()
stay('tsx', ['watch', '--include', 'server/**/*.ts', 'server/main.ts', '--dev'])
