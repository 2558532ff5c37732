// Group layouts load before the root layout, so what every module leans on stands here.
import '@/lib/core/gate/firstPicture'
import '@/lib/core/shims'
import '@/lib/core/width'
import 'expo-router/entry'
