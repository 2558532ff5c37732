import '@/lib/core/shims'
